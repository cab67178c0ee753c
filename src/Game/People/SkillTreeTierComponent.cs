using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Learning;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.People;

/// <summary>The tier that a player has reached in their skill tree, and their progress in this tier.</summary>
internal sealed class SkillTreeTierComponent : WindowComponent
{
    private const float SignSize = 44, BarWidth = 150;

    private readonly ProgressComponent learned = new();

    public SkillTreeTierComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = "icon/book" }.Size(SignSize, SignSize).Align(Align.Center));
        Add(learned.MinWidth(BarWidth).Align(Align.Center));
    }

    public void SetInfo(UserProfile profile)
    {
        var (number, share) = profile.tier;
        active = number > 0 && !SocialUtils.player.IsToCome(FeatureId.Knowledge);
        if (!active) return;
        learned.SetValue(share);
        learned.label.SetText(PassiveSkillTier.GetTitle(number));
    }
}
