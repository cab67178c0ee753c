using Server.People;

namespace Server.Economy;

/// <summary>What somebody gets who brings friends to the server. It is only to show: guests cost nothing, so they can't be worth money.</summary>
public sealed class Company
{
    /// <summary>Whoever has come stays when they have fought so many.</summary>
    public required int battles;
    public required Honour[] honours;

    public sealed class Honour
    {
        /// <summary>Who stay.</summary>
        public required int friends;
        public required Trophy trophy;
    }
}
