using Server.People;

namespace Server.Economy;

/// <summary>What somebody gets who brings friends to the server. It is only to show: guests cost nothing, so they can't be worth money.</summary>
public sealed class Company
{
    /// <summary>How many battles somebody has to fight to count as a friend who stays.</summary>
    public required int battles;
    public required Honour[] honours;

    public sealed class Honour
    {
        /// <summary>How many friends have to stay for it.</summary>
        public required int friends;
        public required Trophy trophy;
    }
}
