using VL2.ServerApi;

namespace VL2.Online;

/// <summary>The current player, as far as calls to the server need to know: it stores what the server sends about them.</summary>
public interface IPlatform
{
    /// <summary>The current player; null as long as nobody can play.</summary>
    static IPlatform? current { get; set; }

    /// <summary>Whether any server has sent data about the player since the game was started.</summary>
    bool isKnown { get; }

    /// <summary>The player's id on the server; 0 before it has answered.</summary>
    long number { get; }

    /// <summary>
    /// The version of the player's data that the game has. Each call that changes something sends it to the server, which returns everything that is
    /// newer.
    /// </summary>
    int version { get; }

    /// <summary>Stores the profile when a server has been reached.</summary>
    /// <param name="version">The version of the player's data on the server.</param>
    void SetLocalProfile(ProfileResponseTO data, int version = 0);

    /// <summary>Applies the changes that a call has made, or that happened before it.</summary>
    /// <inheritdoc cref="SetLocalProfile"/>
    void SetChanges(ChangesTO changes, int version);

    /// <summary>Adds offers that came with another response.</summary>
    void AddOffers(OffersTO offers);
}
