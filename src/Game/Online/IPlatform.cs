using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Stores the data that the server sends about the current player.</summary>
public interface IPlatform
{
    /// <summary>The instance that the game uses; null before the game has created it.</summary>
    static IPlatform? current { get; set; }

    /// <summary>Whether the player's id on the server is known.</summary>
    bool isKnown { get; }

    /// <summary>The player's id on the server; 0 if it is unknown.</summary>
    long number { get; }

    /// <summary>
    /// The version of the player's data in the game. Calls that change something send this version, and the server returns all newer data.
    /// </summary>
    int version { get; }

    /// <summary>Stores the player's profile after a sign-in.</summary>
    /// <param name="version">The version of the player's data on the server.</param>
    void SetLocalProfile(ProfileResponseTO data, int version = 0);

    /// <summary>Applies the changes in a response: those by the call itself, and earlier ones that the game doesn't have yet.</summary>
    /// <inheritdoc cref="SetLocalProfile"/>
    void SetChanges(ChangesTO changes, int version);

    /// <summary>Adds the offers that were part of a response.</summary>
    void AddOffers(OffersTO offers);
}
