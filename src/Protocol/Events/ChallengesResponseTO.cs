namespace VL2.ServerApi;

/// <summary>Definitions of the challenges.</summary>
public sealed class ChallengesResponseTO : ModelTO
{
    public ChallengeItemTO[]? items;

    public sealed class ChallengeItemTO : ModelTO
    {
        public int id;

        /// <summary>The event's texts are Event|Name, Event|NameIdea and Event|NameEnd.</summary>
        public string? name;
        public string? picture;

        /// <summary>The colour of the event's window, such as "#a44a26".</summary>
        public string? color;
        public int seasonId;

        /// <summary>The event began with the player's first match.</summary>
        public bool forNewcomers;

        /// <summary>The land of the campaign to which it belongs; 0 if it belongs to none.</summary>
        public int campaign;
        public string? challengeSkin;
        public int pointsOnAd;

        /// <summary>What one victory brings.</summary>
        public int pointsForVictory;
        public int pointsForDefeat;

        /// <summary>How much more each hero's first victory brings.</summary>
        public int pointsForNewWinner;

        /// <summary>What else brings points: the same as in quests with this goal. 0 if only victories do.</summary>
        public int goal;

        public StepTO[]? steps;
        public StepTO? postStepReward;
        public PostStepCargoTakenDataTO postStepCargoTaken;
        public bool havePass;

        /// <summary>Null if the event has no pass, or nobody can buy it now.</summary>
        public ProductTO? pass;

        /// <summary>The pass with some steps of the road.</summary>
        public ProductTO? passWithLevels;

        /// <summary>The next steps of the road, for whoever has the pass.</summary>
        public ProductTO? stepsAhead;

        /// <summary>More of these steps at once.</summary>
        public ProductTO[]? stepPacks;
        public ProductTO[]? goods;

        /// <summary>Tokens of the event that one victory brings. They pay for its goods and its battle.</summary>
        public int tokensForVictory;

        /// <summary>How many tokens come with the pass at once, and how many more with each victory from then on.</summary>
        public int passBuyTokensNow;
        public int passBuyTokens;

        /// <summary>The extra points of each victory for players with the pass.</summary>
        public int bonusPointsOnWinPass;
        public int soulsToGems;
        public GraphTO? graph;

        /// <summary>Null if the event has no battle of its own.</summary>
        public BattleTO? battle;

        /// <summary>Null if the event brings no cards for its battle.</summary>
        public BoosterRulesTO? boosters;
        public HeroChallengesTO? heroChallenges;

        /// <summary>Quests that bring the tokens for the event's wheel.</summary>
        public QuestItemTO[]? quests;
        public LiveActivityQuestType questType;

        /// <summary>How each group of these quests restarts. Older servers have only one group, and send <see cref="questType"/>.</summary>
        public LiveActivityQuestType[]? questGroups;
        public RouletteLiveActivityContentItem? wheel;
        public MiniRouletteContentItemTO? smallWheel;
        public SlotMachineTO? reels;

        /// <summary>The rules of its battle, if each victory leads to other ones.</summary>
        public ChallengeGroupItem? ruleGroup;

        /// <summary>Null if the event has no tournament, or nobody can fight there yet.</summary>
        public DailyTournamentTO? dailyTournament;

        /// <summary>Special matches that exist only while the event runs.</summary>
        public sealed class BattleTO : ModelTO
        {
            /// <summary>The kind of matches on which they are based.</summary>
            public int like;

            /// <summary>The ids of the special rules.</summary>
            public int[]? rules;

            /// <summary>The price of one battle.</summary>
            public int tokens;

            /// <summary>What a victory brings for the event.</summary>
            public int pointsForVictory;

            /// <summary>How much more the first victory of each hero brings.</summary>
            public int pointsForNewWinner;
        }

        /// <summary>How people get cards for its battle, and use them.</summary>
        public sealed class BoosterRulesTO : ModelTO
        {
            /// <summary>How many points of the event bring one card.</summary>
            public int points;

            /// <summary>How many of these cards a player can take into a battle.</summary>
            public int slots;

            /// <summary>The level of all these cards.</summary>
            public int level;

            /// <summary>The price of a card that the player has used up. Null if it can't be bought.</summary>
            public CostTO[]? price;
        }

        [LeavesOutNulls]
        public sealed class StepTO : TwoSidesTO
        {
            public bool cargoFreeTaken;
            public bool cargoPassTaken;
            public int battleCostTokens;
        }

        public struct PostStepCargoTakenDataTO
        {
            public int cargoPassRemainCount;
            public int cargoFreeRemainCount;
        }

        public sealed class GraphTO : ModelTO
        {
            public LevelTO[]? levels;

            public sealed class LevelTO : ModelTO
            {
                public NodeTO[]? nodes;
                public bool lockOnPrev;
            }

            public sealed class NodeTO : ModelTO
            {
                public int id;
                public CargoTO? cargo;
                public int pointsCost;

                /// <summary>Only for those who have the pass.</summary>
                public bool pass;
                public bool taken;
            }
        }

        public sealed class HeroChallengesTO : ModelTO
        {
            /// <summary>The player's heroes, in the order in which they have joined.</summary>
            public HeroChallengeTO[]? items;

            /// <summary>How many battles each hero has.</summary>
            public int maxGames;
            public RewardTO[]? rewards;

            public sealed class HeroChallengeTO : ModelTO
            {
                /// <summary>The seconds until the hero can begin.</summary>
                [RunsOut] public int secs;
                public int heroId;
                public int games;
                public int wins;

                /// <summary>How many victories have brought their points.</summary>
                public int taken;

                /// <summary>The price to restart all battles; it can be 0.</summary>
                public int resetPriceGems;

                /// <summary>The price to turn a lost battle into a victory. 0 if that isn't possible now.</summary>
                public int victoryPriceGems;
                public int victoryCancelCount;
                public string? inAppOld;
                public string? inApp;
                public string? productAlias;
            }

            public sealed class RewardTO : ModelTO
            {
                public int wins;
                public int points;
            }
        }
    }
}

public enum ChallengePhase
{
    None,
    Soon,
    Active,
    Finished,
    Closed,
}
