using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.AI.Impl;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace Tools.Apprentice;

/// <summary>Observes the computer players of a match and records what each does and what it could have done instead.</summary>
internal sealed class DecisionRecorder : VL2.Gameplay.Modules.AI.Module
{
    /// <summary>Seconds between samples.</summary>
    private const float Pause = 0.5f;
    private const int MinToSend = 3, OthersPerSend = 5;

    private readonly Dictionary<Player, ObservedPlayer> observedPlayers = [];
    private readonly Random chance;

    public DecisionRecorder(Battle battle) : base(battle)
    {
        chance = new((int)battle.setup.seed);
        battle.units.onSendGroup += OnSend;
        battle.gameplay.onPointUpgradeBegin += OnBuild;
    }

    /// <summary>The examples from the winners, the only players worth learning from.</summary>
    public IEnumerable<TrainingExamples> ofWinners
        => observedPlayers.Where(observed => observed.Key.values.winner).Select(observed => observed.Value.examples);

    protected override void Update(AIBase bot, float deltaTime)
    {
        if (!observedPlayers.TryGetValue(bot.player, out var observedPlayer)) observedPlayers.Add(bot.player, observedPlayer = new(bot));
        observedPlayer.pause -= deltaTime;
        if (observedPlayer.pause <= 0) Look(observedPlayer);
        base.Update(bot, deltaTime);
    }

    private void Look(ObservedPlayer observedPlayer)
    {
        observedPlayer.pause = Pause;
        if (!observedPlayer.hasActed) NoteWay(observedPlayer, from: null);
        foreach (var point in battle.gameplay.points)
            if (point.owner == observedPlayer.player && BuildingValues.CanUpgrade(point))
                observedPlayer.examples.building.Add(observedPlayer.inputs.GetBuildInputs(point), 0);
        observedPlayer.hasActed = false;
        observedPlayer.board.Update();
    }

    private void OnSend(UnitGroup group)
    {
        if (group.isFake || group.fromPoint.owner != group.owner || !observedPlayers.TryGetValue(group.owner, out var observedPlayer)) return;
        var available = observedPlayer.board.GetPointState(group.fromPoint).availableUnits;
        if (available < MinToSend || group.fromPoint == group.toPoint) return;
        observedPlayer.hasActed = true;
        var seen = observedPlayer.inputs.GetSendInputs(group.fromPoint, group.toPoint);
        observedPlayer.examples.sending.Add(seen, 1);
        observedPlayer.examples.share.Add(seen, float.Clamp(group.values.needCount / available, 0, 1));
        for (var i = 0; i < OthersPerSend; i++) NoteWay(observedPlayer, i < OthersPerSend / 2 ? group.fromPoint : null, except: group.toPoint);
    }

    private void OnBuild(PointInfo point)
    {
        if (!observedPlayers.TryGetValue(point.owner, out var observedPlayer)) return;
        observedPlayer.hasActed = true;
        observedPlayer.examples.building.Add(observedPlayer.inputs.GetBuildInputs(point), 1);
    }

    /// <summary>Records a way on which the player could send units now, but doesn't. It becomes an example of a wrong decision.</summary>
    private void NoteWay(ObservedPlayer observedPlayer, PointInfo? from, PointInfo? except = null)
    {
        var sources = battle.gameplay.points.FindAll(point => point.owner == observedPlayer.player
            && observedPlayer.board.GetPointState(point).availableUnits >= MinToSend);
        if (sources.Count == 0) return;
        var source = from ?? sources[chance.Next(sources.Count)];
        var target = battle.gameplay.points[chance.Next(battle.gameplay.points.Count)];
        if (target != source && target != except && source.garrison.HasWayTo(target))
            observedPlayer.examples.sending.Add(observedPlayer.inputs.GetSendInputs(source, target), 0);
    }

    private sealed class ObservedPlayer
    {
        public ObservedPlayer(AIBase bot)
        {
            player = bot.player;
            board = new(player);
            inputs = new(bot, board);
        }

        public Player player { get; }
        public AI6MapState board { get; }
        public NeuralInputs inputs { get; }
        public TrainingExamples examples { get; } = new();
        public float pause { get; set; }
        public bool hasActed { get; set; }
    }
}

/// <summary>Training examples, separated by the kind of decision.</summary>
internal sealed class TrainingExamples
{
    public NetworkExamples sending { get; } = new();
    public NetworkExamples share { get; } = new();
    public NetworkExamples building { get; } = new();

    public void Add(TrainingExamples others)
    {
        sending.Add(others.sending);
        share.Add(others.share);
        building.Add(others.building);
    }
}
