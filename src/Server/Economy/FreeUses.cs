using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Small helps that are free a few times a day.</summary>
public sealed class FreeUses
{
    public required Use[] all;

    public Use Find(FreeUse use) => all.First(line => line.codes.Contains((int)use));

    public sealed class Use
    {
        /// <summary>The numbers under which the game asks for it.</summary>
        [NeverNone] public required int[] codes;

        /// <summary>How often it is free each day; 0 for any number.</summary>
        public int timesADay;

        /// <summary>Whether only those can use it who have just played.</summary>
        public bool afterMatch;

        /// <summary>Whether it lies beside the machine of an event, as long as that goes on.</summary>
        public bool atMachine;

        /// <summary>What each further time costs, if it can be bought.</summary>
        public Price? further;

        /// <summary>What it brings. Nothing where the use itself is the help.</summary>
        public Reward? reward;
    }
}
