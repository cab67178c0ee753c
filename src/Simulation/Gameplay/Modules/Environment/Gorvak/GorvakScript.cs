using System.Runtime.CompilerServices;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Runs the phases of the giant's script. Within a phase, the possible actions take turns.</summary>
public sealed class GorvakScript(GorvakBoss gorvak)
{
    /// <summary>The maximum number of actions in a phase.</summary>
    public const int MaxActions = 16;

    private readonly ActionsHolderConfig[] phases = [.. gorvak.config.actionHolders
        .Where(phase => phase.IsFor(gorvak.battle.setup.matchingParameters.aiComplexity)).OrderBy(phase => phase.startsFrom)];

    private ref Values values => ref gorvak.values.script;

    /// <summary>The action that he is preparing; null if there is none.</summary>
    internal GorvakAction? current => values.isActing && !values.isExecuted ? phases[values.phase].actions[values.action] : null;

    internal bool isSleepy => phases.Length > 0 && phases[values.phase].isSleepy;

    /// <summary>Whether he is on the current screen. On a map of several screens he waits until the match reaches him.</summary>
    private bool isAwake => gorvak.battle.multiscreen.IsPointInsideScreen(null, gorvak.config.position);

    internal void OnLoad()
    {
        foreach (var phase in phases)
            foreach (var action in phase.actions) action.OnLoad(gorvak);
        if (phases.Length > 0) Enter(0);
    }

    /// <summary>Skips the pause before the next action.</summary>
    internal void SkipPause() => values.pause = 0;

    internal void AdvanceTick(float deltaTime)
    {
        var time = gorvak.battle.time.GetBattleTime();
        if (phases.Length == 0 || time < phases[values.phase].startsFrom || !isAwake) return;
        AdvancePhase(phases[values.phase], deltaTime);
        if (!values.isActing && values.phase + 1 < phases.Length && time >= phases[values.phase + 1].startsFrom) Enter(values.phase + 1);
    }

    private void Enter(int phase) => values = new() { phase = phase, delay = phases[phase].holderActivationDelay };

    private void AdvancePhase(ActionsHolderConfig phase, float deltaTime)
    {
        if (values.isActing) Act(phase.actions[values.action]);
        if (values.isActing) return;
        if (values.delay > 0) values.delay -= deltaTime;
        else if (values.pause > 0) values.pause -= deltaTime;
        else if (FindNext(phase.actions) is { } next) Start(phase.actions[next], next);
    }

    /// <summary>The index of the possible action that he hasn't chosen for the longest time; null if none is possible.</summary>
    private int? FindNext(GorvakAction[] actions)
    {
        int? found = null;
        for (var i = 0; i < actions.Length; i++)
            if ((found == null || values.turns[i] < values.turns[found.Value]) && actions[i].CanStart(gorvak)) found = i;
        return found;
    }

    private void Start(GorvakAction action, int index)
    {
        values.turns[index] = ++values.turn;
        values.targets = default;
        if (!action.ChooseTargets(gorvak, ref values.targets)) return;
        gorvak.moves.Start(action.movement);
        values.isActing = true;
        values.isExecuted = false;
        values.action = index;
        values.pause = action.nextActionTimeout;
    }

    private void Act(GorvakAction action)
    {
        if (!values.isExecuted && gorvak.moves.isCasting)
        {
            values.isExecuted = true;
            if (action.Execute(gorvak, values.targets)) gorvak.OnActionExecuted();
        }
        if (gorvak.moves.isOver) values.isActing = false;
    }

    public struct Values
    {
        public int phase;

        /// <summary>Seconds left until the first action of the phase.</summary>
        public float delay;

        /// <summary>Seconds left to rest between two actions.</summary>
        public float pause;
        public bool isActing;

        /// <summary>The index of the current action, and whether it was carried out already.</summary>
        public int action;
        public bool isExecuted;
        public GorvakTargets targets;

        /// <summary>The number of the turn in which each action was last chosen (0 if never), and the number of the latest turn.</summary>
        public Turns turns;
        public int turn;
    }

    [InlineArray(MaxActions)]
    public struct Turns
    {
        private int first;
    }
}
