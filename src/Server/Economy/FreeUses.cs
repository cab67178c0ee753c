using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Small aids that are free a few times a day.</summary>
public sealed class FreeUses
{
    public required Use[] all;

    public Use Find(FreeUse use) => all.First(line => line.codes.Contains((int)use));

    public sealed class Use
    {
        /// <summary>The numbers by which clients ask for this aid.</summary>
        [NotEmpty] public required int[] codes;

        /// <summary>How often it is free each day; 0 for no limit.</summary>
        public int timesADay;

        /// <summary>Whether it is only for players who have just finished a match.</summary>
        public bool afterMatch;

        /// <summary>Whether it is offered beside the reels of a running event.</summary>
        public bool atMachine;

        /// <summary>The price of each further use, if it can be bought.</summary>
        public Price? further;

        /// <summary>What the aid gives; null if it helps in another way.</summary>
        public Reward? reward;
    }
}
