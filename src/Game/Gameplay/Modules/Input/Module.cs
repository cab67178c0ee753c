using VL2.Managers;
using VL2.User;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// Turns what the people at this machine do into selections and orders. It changes the match by commands only. The mouse and the keys
/// belong to the first of them, but each has a selection and a share of their own.
/// </summary>
public sealed partial class Module : ModuleBase
{
    private readonly GameplayComponent root;
    private readonly Dictionary<Player, float> percents = [];
    private float usualPercent;

    public Module(Battle battle, GameplayComponent root) : base(battle)
    {
        this.root = root;
        (mouse, touch, aimPointer) = (new(this, root), new(this, root), new(root));
    }

    private bool canChoosePercent => !battle.ContainsFlag(BattleFlags.NoPercentChooser) || battle.ContainsFlag(BattleFlags.IgnoreDefaultPercent);

    /// <summary>The share of a garrison that the player's next order sends. Some maps leave no choice.</summary>
    public float GetPercent(Player actor) => canChoosePercent ? percents.GetValueOrDefault(actor) : 1;

    /// <summary>The player has chosen another share.</summary>
    public void OnPercentChanged(Player actor, float value)
    {
        if (percents.GetValueOrDefault(actor) == value) return;
        percents[actor] = value;
        AudioManager.Play(value switch
        {
            <= 0.25f => actor.race.audioPercentChoose25,
            <= 0.5f => actor.race.audioPercentChoose50,
            <= 0.75f => actor.race.audioPercentChoose75,
            _ => actor.race.audioPercentChoose100,
        }, actor);
    }

    public override void OnLoadEnd() => TakeUsualPercent();

    /// <summary>The match has gone on below the player's hands.</summary>
    public override void Update(float deltaTime)
    {
        if (root.actor is not { } actor) return;
        TakeUsualPercent();
        DropLostPoints(actor);
        SelectPointsByModificator(actor);
        if (root.isInFront) HearKeys(actor);
        else LetGo();
        Aim(deltaTime);
        gesture?.Update();
        pointedAt = FindPointedAt(actor);
    }

    /// <summary>No order waits for the end of a pause.</summary>
    public override void SetPause(bool paused) => LetGo();

    public override void OnBattleEnded() => LetGo();

    /// <summary>Counts from the beginning, and again when it changes in the settings. Nobody has chosen it for an order, so it makes no sound.</summary>
    private void TakeUsualPercent()
    {
        var usual = UsersManager.instance.settings.GetArmyPercent();
        if (usual != usualPercent && root.actor is { } actor) percents[actor] = usualPercent = usual;
    }

    private void LetGo() => (gesture, pointedAt, aim) = (null, null, null);
}
