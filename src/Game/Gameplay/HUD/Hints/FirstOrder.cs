using KX;
using Stage.Scene;
using Stage.Texts;
using VL2.Gameplay.Scene.Orders;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows newcomers how soldiers are sent: an arrow leaps from their village to a free one, again and again, until they have done so
/// themselves for the first time on this machine.
/// </summary>
public sealed class FirstOrder(GameplayComponent gameplay, Player player, HintComponent hints) : Node
{
    public const string KnowsKey = "Battle.Knows.March";

    private const float LookTime = 1.1f, Pause = 1.2f;

    /// <summary>The first words are those about who plays, and what for.</summary>
    private const float TimeBeforeWords = 3;

    private float toNextArrow;
    private int textId;

    public static bool isKnown => PlayerPrefs.GetBool(KnowsKey, false);

    private bool hasOrdered
    {
        get
        {
            foreach (var group in gameplay.battle.units.groups)
                if (group.owner == player) return true;
            return false;
        }
    }

    protected override void Update(float elapsed)
    {
        if (gameplay.battle.status != Battle.Status.Started) return;
        if (hasOrdered)
        {
            PlayerPrefs.SetBool(KnowsKey, true);
            hints.RemoveText(textId);
            Destroy();
            return;
        }
        if (textId == 0 && gameplay.battle.time.GetBattleTime() > TimeBeforeWords) textId = hints.AddPersistentText(Localization.Get("Sight|March"));
        toNextArrow -= elapsed;
        if (toNextArrow > 0 || gameplay.controls?.gesture != null) return;
        toNextArrow = LookTime + Pause;
        ShowArrow();
    }

    private void ShowArrow()
    {
        var points = gameplay.battle.gameplay.points;
        if (points.Find(point => point.owner == player) is not { } home) return;
        var target = points.Where(point => point.owner.info.isNeutral).MinBy(point => Vector2.Distance(point.position, home.position));
        if (target == null) return;
        var arrow = gameplay.layers.above.Add(new DirectionVisualizerComponent(gameplay, player, home));
        arrow.ShowArrow(target.position, target);
        arrow.Send(LookTime);
    }
}
