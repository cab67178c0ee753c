using Stage.Drawing;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Rewards;

/// <summary>
/// Gold, gems and other resources, which appear one after the other. If they don't fit, they are drawn smaller, and they scroll if even that isn't
/// enough.
/// </summary>
internal sealed class StepResourcesComponent : RevealStep
{
    private const float First = 0.15f, LongestPause = 0.3f, AllPour = 2.4f, PartWidth = 170, PictureSize = 140, MinScale = 0.6f;
    private const int MaxPerRow = 6, Notes = 6;

    private readonly int count;

    public StepResourcesComponent(DropEntry[] entries)
    {
        count = entries.Length;
        var rows = (count + MaxPerRow - 1) / MaxPerRow;
        var columns = (count + rows - 1) / rows;
        layout = LineLayout.Column(Theme.gap, Align.Center);
        padding = roomForButtons;
        var parts = new Group { layout = new FlowLayout(Theme.gap) }.MaxWidth(columns * (PartWidth + Theme.gap) - Theme.gap);
        var view = Add(new ScrollComponent(parts) { minScale = MinScale }.Align(Align.Center));
        var words = new List<SharedFontSize>();
        for (var i = 0; i < count; i++)
        {
            var (revealedResource, note) = (parts.Add(new RevealedResource(entries[i]).Width(PartWidth)), i % Notes + 1);
            SharedFontSize.Join(revealedResource, words);
            At(First + i * pause, () =>
            {
                revealedResource.Pour();
                view.ScrollIntoView(revealedResource);
                Sound.Play($"gain/{note}");
            });
        }
        Explain(this, entries, length);
    }

    public override int thingCount => count;

    protected override float length => First + (count - 1) * pause + Theme.countTime;

    private float pause => MathF.Min(LongestPause, AllPour / count);

    private sealed class RevealedResource : WindowComponent
    {
        private readonly DropEntry entry;
        private readonly TextComponent number = new() { role = TextRole.BigNumber, textAlign = TextAlign.Center },
            owned = new() { role = TextRole.Body, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

        /// <summary>The player's balance, which already includes the reward.</summary>
        private readonly int balance;

        private readonly Emitter emitter;

        public RevealedResource(DropEntry entry)
        {
            this.entry = entry;
            layout = LineLayout.Column(Theme.smallGap);
            emitter = Add(ResourceFountain.Of(entry));
            Add(new ImageComponent { picture = entry.resource.GetIcon(IconSize.Large) }.Size(PictureSize, PictureSize)
                .Align(Align.Center));
            Add(number).SetValue(entry.count, "+{0:#,0}");
            Add(new TextComponent { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true })
                .SetText(entry.resource.GetTitle);
            balance = CraftManager.GetCounter(entry.cargo).balance;
            if (balance >= entry.count) Add(owned).SetValue(balance - entry.count, "Reveal|Balance");
            alpha = 0;
        }

        public void Pour()
        {
            alpha = 1;
            motion.Appear();
            emitter.Play();
            number.SetValue(0);
            number.SetValue(entry.count, "+{0:#,0}", countUp: true);
            owned.SetValue(balance, "Reveal|Balance", countUp: true);
        }

        protected override void ArrangeParts()
        {
            base.ArrangeParts();
            emitter.position = new(size.x / 2, PictureSize / 2);
        }
    }
}
