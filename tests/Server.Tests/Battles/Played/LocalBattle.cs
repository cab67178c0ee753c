using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using AI = VL2.Gameplay.Modules.AI;

namespace Server.Tests.Battles.Played;

/// <summary>
/// A campaign battle on the player's machine. Instead of the human player an AI like the best computer players gives commands between the ticks.
/// </summary>
internal sealed class LocalBattle
{
    /// <summary>Half an hour, in which every battle ends.</summary>
    private const int MaxTicks = 54_000;

    /// <summary>The lengths of frames in milliseconds. Now and then the machine is held up.</summary>
    private static readonly int[] frames = [16, 17, 16, 16, 7, 33, 16, 250];

    private readonly ManualClock clock = new();

    public LocalBattle(BattleSetup setup)
    {
        battle = new(setup, new()
        {
            clock = clock,
            createModule = (slot, battle) => slot switch
            {
                ModuleSlot.AI => new AI.Module(battle),
                ModuleSlot.Input => new Person(battle),
                _ => null,
            },
        });
        battle.Load();
        battle.Start();
        for (var frame = 0; !battle.isOver && battle.tick < MaxTicks; frame++)
        {
            clock.now += frames[frame % frames.Length];
            battle.clock.UpdateTick();
        }
    }

    public Battle battle { get; }

    public VL2.Gameplay.Player person => battle.players.firstLocalPlayerNotBot!;

    /// <summary>Describes the battle as the game reports it to the server.</summary>
    public CampaignGameTO Describe() => new()
    {
        id = battle.setup.seed,
        game = battle.mapHeader.mapId,
        stars = (int)battle.setup.matchingParameters.aiComplexity,
        skirmish = battle.setup.matchingParameters.skirmish,
        victories = battle.setup.matchingParameters.skirmishVictories,
        win = person.values.winner,
        exact = RulesHash.Current,
        heroId = person.userInfo!.hero.clientId,
        ticks = battle.tick,
        commands = Convert.ToBase64String(NetworkPackageRawData.Pack(
            [.. battle.network.playedCommands.Where(command => CommandTable.IsFrom((byte)person.index, command))])),
    };

    private sealed class Person(Battle battle) : ModuleBase(battle)
    {
        private AiPlayer? head;

        public override void OnLoadEnd() => head = new(battle);

        public override void Update(float deltaTime) => head!.Play(deltaTime);
    }
}
