namespace VL2.ServerApi;

/// <summary>The events that the player can see now, and the season's pass.</summary>
public sealed class ChallengesResponseTO : ModelTO
{
    public ChallengeItemTO[]? items;

    public sealed class ChallengeItemTO : ModelTO
    {
        public int id;

        /// <summary>The name in the keys of the event's texts, which are Event|Name, Event|NameIdea and Event|NameEnd.</summary>
        public string? name;
        public string? picture;

        /// <summary>The event's colour, such as "#a44a26".</summary>
        public string? color;
        public int seasonId;

        /// <summary>Whether the event began with the player's first match.</summary>
        public bool forNewcomers;

        /// <summary>The campaign from which players can also open the event; 0 for none.</summary>
        public int campaign;
        public string? challengeSkin;
        public int pointsOnAd;

        /// <summary>The points for a victory.</summary>
        public int pointsForVictory;
        public int pointsForDefeat;

        /// <summary>The additional points for each hero's first victory in the event.</summary>
        public int pointsForNewWinner;

        /// <summary>The id of the quest goal whose text describes what brings points in a match, besides the result; 0 if nothing does.</summary>
        public int goal;

        public StepTO[]? steps;
        public StepTO? postStepReward;
        public PostStepCargoTakenDataTO postStepCargoTaken;
        public bool havePass;

        /// <summary>Null if the player can't buy the pass now.</summary>
        public ProductTO? pass;

        /// <summary>The pass together with some steps of the road.</summary>
        public ProductTO? passWithLevels;

        /// <summary>The next steps of the road, for players who have the pass.</summary>
        public ProductTO? stepsAhead;

        /// <summary>Larger packs of the next steps.</summary>
        public ProductTO[]? stepPacks;
        public ProductTO[]? goods;

        /// <summary>The number of the event's tokens that a victory brings.</summary>
        public int tokensForVictory;

        /// <summary>The tokens that the player gets with the pass, and the additional tokens for each victory afterwards.</summary>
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

        /// <summary>
        /// Whether and when each group of <see cref="quests"/> restarts. Older servers have only one group, and send only <see cref="questType"/>.
        /// </summary>
        public LiveActivityQuestType[]? questGroups;
        public RouletteLiveActivityContentItem? wheel;
        public MiniRouletteContentItemTO? smallWheel;
        public SlotMachineTO? reels;

        /// <summary>The sets of rules for the event's battles; null if the event has none.</summary>
        public ChallengeGroupItem? ruleGroup;

        /// <summary>
        /// What the player finds in the chest that victories fill; null if the event has none. How full it is comes with the
        /// <see cref="Hero90ResponseTO"/>.
        /// </summary>
        public CargoTO[]? chest;

        /// <summary>Another such chest for sale; null if the player can't buy it now.</summary>
        public ProductTO? chestForSale;

        /// <summary>Null if the event has no tournament, or hasn't begun.</summary>
        public DailyTournamentTO? dailyTournament;

        /// <summary>Special matches that exist only while the event runs.</summary>
        public sealed class BattleTO : ModelTO
        {
            /// <summary>The type of match on which the event's battle is based. It determines the number of players, for example.</summary>
            public int like;

            /// <summary>The ids of the special rules.</summary>
            public int[]? rules;

            /// <summary>The price of one battle.</summary>
            public int tokens;

            /// <summary>The event points for a victory.</summary>
            public int pointsForVictory;

            /// <summary>The additional points for each hero's first victory in the event.</summary>
            public int pointsForNewWinner;
        }

        /// <summary>The rules for getting and using cards for the event's battle.</summary>
        public sealed class BoosterRulesTO : ModelTO
        {
            /// <summary>The number of event points for which the player gets a card.</summary>
            public int points;

            /// <summary>How many of these cards a player can take into a battle.</summary>
            public int slots;

            /// <summary>The level of all these cards.</summary>
            public int level;

            /// <summary>The price of a card that the player doesn't have; null if cards aren't sold.</summary>
            public CostTO[]? price;
        }

        [LeavesOutNulls]
        public sealed class StepTO : RoadStepTO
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

                /// <summary>Whether only players with the pass can take the reward.</summary>
                public bool pass;
                public bool taken;
            }
        }

        public sealed class HeroChallengesTO : ModelTO
        {
            /// <summary>The player's heroes, in the order in which the player got them.</summary>
            public HeroChallengeTO[]? items;

            /// <summary>How many battles each hero has.</summary>
            public int maxGames;
            public RewardTO[]? rewards;

            public sealed class HeroChallengeTO : ModelTO
            {
                /// <summary>The seconds until the hero's first battle can begin.</summary>
                [CountsDown] public int secs;
                public int heroId;
                public int games;
                public int wins;

                /// <summary>The number of victories for which the player has got the points.</summary>
                public int taken;

                /// <summary>The price to restart the hero's battles; 0 if that is free.</summary>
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
