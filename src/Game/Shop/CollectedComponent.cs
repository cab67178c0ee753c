using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>How many copies of a card or souls of a hero the player has, and how many the next level takes. What is bought lands here.</summary>
internal sealed class CollectedComponent : ProgressComponent
{
    private readonly ResourceTargetHandler target = new();
    private int needed;
    private int? shown;

    public CollectedComponent()
    {
        label.role = TextRole.Badge;
        label.Add(target);
        WhileShown(() => Counters.Changed += OnLanded, () => Counters.Changed -= OnLanded);
    }

    /// <returns>Whether the thing is one that is collected.</returns>
    public bool SetInfo(CargoTO? cargo)
    {
        needed = cargo == null ? 0 : FindNeeded((GiftType)cargo.type, CraftManager.GetGiftId(cargo));
        var item = needed == 0 ? default : CraftManager.GetCounter(cargo!);
        if (item != target.item) (target.item, shown) = (item, null);
        if (needed > 0) Refresh();
        return needed > 0;
    }

    private static int FindNeeded(GiftType type, int id) => id == 0 ? 0 : type switch
    {
        GiftType.Card => SocialUtils.player.skills.GetSkillById(id)?.nextLevel?.cards ?? 0,
        GiftType.Soul => SocialUtils.player.GetHeroItem(id)?.soulsMax ?? 0,
        _ => 0,
    };

    private void OnLanded(ResourceEffectItem item, int amount)
    {
        if (needed > 0 && (amount == 0 || target.Takes(item))) Refresh();
    }

    private void Refresh()
    {
        if (Counters.areHeld && shown != null) return; // what is on its way hasn't landed
        var count = target.item.balance - Counters.GetKept(target.item);
        label.SetValue(count, $"{{0:#,0}} / {Localization.Write(needed)}", countUp: shown != null && shown != count);
        color = count >= needed ? Theme.good : Theme.accent;
        if (shown == null) SetValue((float)count / needed);
        else AnimateTo((float)count / needed);
        shown = count;
    }
}
