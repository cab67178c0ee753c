using KX;
using Stage.Scene;
using Stage.Texts;
using VL2.Gameplay.Scene.Orders;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows newcomers how soldiers are sent: arrows leap from their villages to the next one, again and again, until they have done so themselves
/// for the first time on this machine. In their first battle they are shown the next order whenever they rest: whoever follows wins.
/// </summary>
public sealed class FirstOrder(GameplayComponent gameplay, Player player, HintComponent hints) : Node
{
    public const string KnowsKey = "Battle.Knows.March";

    private const float LookTime = 1.1f, Pause = 1.2f, TimeToWatch = 2, UsualShare = 0.5f;

    /// <summary>The first words are those about who plays, and what for.</summary>
    private const float TimeBeforeWords = 4;

    private float toNextArrow;
    private int textId;
    private bool hasOrdered;

    public static bool isKnown => PlayerPrefs.GetBool(KnowsKey, false);

    private bool isMarching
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
        if (isMarching)
        {
            PlayerPrefs.SetBool(KnowsKey, true);
            (textId, toNextArrow, hasOrdered) = (hints.RemoveText(textId), TimeToWatch, true);
            if (!gameplay.battle.mapHeader.tutorial) Destroy();
            return;
        }
        if (!hasOrdered && gameplay.battle.time.GetBattleTime() > TimeBeforeWords) Say("March");
        toNextArrow -= elapsed;
        if (toNextArrow > 0 || gameplay.controls?.gesture != null) return;
        toNextArrow = LookTime + Pause;
        if (NextOrder.Find(player, gameplay.controls?.share.percent ?? UsualShare) is { } next) Show(next);
        else textId = hints.RemoveText(textId);
    }

    private void Show(NextOrder next)
    {
        if (hasOrdered) Say(next.from.Length > 1 ? "Together" : "Next");
        foreach (var village in next.from)
        {
            var arrow = gameplay.layers.above.Add(new DirectionVisualizerComponent(gameplay, player, village));
            arrow.ShowArrow(next.to.position, next.to);
            arrow.Send(LookTime);
        }
    }

    private void Say(string what) => textId = hints.AddPersistentText(Localization.Get($"Sight|{what}"), textId);
}
