using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Whoever plays, as far as calls have to know them: it keeps what the server tells of them.</summary>
public interface IPlatform
{
    /// <summary>Whoever plays now; null as long as nobody could play.</summary>
    static IPlatform? current { get; set; }

    /// <summary>Whether any server has told of the player since the game was started.</summary>
    bool isKnown { get; }

    /// <summary>The number by which the server knows the player; 0 before it has answered.</summary>
    long number { get; }

    /// <summary>
    /// The version up to which the game knows the player. Each call that changes something tells it to the server, and brings what is new.
    /// </summary>
    int version { get; }

    /// <summary>Takes over the profile when a server has been reached.</summary>
    /// <param name="version">The version of the player, as the server counts it.</param>
    void SetLocalProfile(ProfileResponseTO data, int version = 0);

    /// <summary>Takes over what has changed with a call, or before it.</summary>
    /// <inheritdoc cref="SetLocalProfile"/>
    void SetChanges(ChangesTO changes, int version);

    /// <summary>Takes over offers that came with another answer.</summary>
    void AddOffers(OffersTO offers);
}
