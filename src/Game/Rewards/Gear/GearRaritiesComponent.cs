using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Small pictures of one type of gear in all rarities, the lowest first. A press on a picture explains the piece.</summary>
internal sealed class GearRaritiesComponent : ListComponent
{
    public GearRaritiesComponent() => (template, layout) = (() => new GearRarityComponent(), LineLayout.Row(Theme.smallGap));

    /// <param name="item">The piece that is being viewed, which is highlighted with a frame.</param>
    public void SetInfo(HeroInventoryItemInfo item)
    {
        HeroInventoryItemInfo[] kind = HeroInventoryManager.gear.FindRules(item.group) == null ? []
            : [.. HeroInventoryManager.gear.all.Where(other => other.group == item.group).OrderBy(other => other.rarity)];
        active = kind.Length > 1;
        Fill<GearRarityComponent>(kind.Length, (step, index) => step.SetInfo(kind[index], isShown: kind[index] == item));
    }

    private sealed class GearRarityComponent : ButtonComponent
    {
        private const float Size = 50, Room = 40, LargestCell = 24, FrameWidth = 3, FrameRadius = 8;

        private GearPictureComponent? picture;
        private bool isShown;

        public GearRarityComponent()
        {
            kind = ButtonKind.Bare;
            layout = StackLayout.instance;
            padding = 0;
            box.minimum = default;
            this.Size(Size, Size);
        }

        public void SetInfo(HeroInventoryItemInfo item, bool isShown)
        {
            this.isShown = isShown;
            if (picture != null) RemovePart(picture);
            picture = AddPart(GearPictureComponent.Fit(item, Room, LargestCell).Align(Align.Center));
            SetCallback(() => Tips.Explain(this, new TipComponent(item)));
        }

        protected override void DrawOver(Painter painter)
        {
            base.DrawOver(painter);
            if (isShown) painter.Stroke(rect.Inset(FrameWidth / 2), Theme.accent, FrameWidth, FrameRadius);
        }
    }

    private sealed class TipComponent : WindowComponent
    {
        public TipComponent(HeroInventoryItemInfo item)
        {
            layout = LineLayout.Column(Theme.smallGap);
            Add(new TextComponent { role = TextRole.Strong })
                .SetText(() => $"{GearText.GetTitle(item)} · {Localization.Get($"Rarity|{item.rarity}")}");
            Add(new TextComponent()).SetText(() => item.Describe());
        }
    }
}
