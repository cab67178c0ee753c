using KX;
using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Gameplay.HUD;

public sealed partial class HintComponent
{
    /// <summary>One line of the hints.</summary>
    private sealed class Entry : PanelComponent
    {
        /// <summary>How fast a line moves up when a line above it has disappeared, in units per second.</summary>
        private const float ShiftSpeed = 240;

        /// <summary>Seconds for which a line can wait while all lines are hidden. After that it would be old news.</summary>
        private const float Patience = 8;

        // At negative times a line fades in, at positive times it fades out
        private static readonly Curve fadeAlpha = new(new(-0.2f, 0), new(0, 1), new(0.3f, 0));
        private static readonly Curve fadeScale = new(new(-0.2f, 0.7f), new(0, 1), new(0.3f, 0.9f));

        /// <summary>A new line grows for a moment to draw attention.</summary>
        private static readonly Curve loopScale = new(new(0, 1), new(0.12f, 1.1f), new(0.3f, 1));

        private static readonly float first = fadeAlpha.keys[0].time, last = fadeAlpha.duration;

        private readonly HintComponent hints;
        private readonly SideShieldComponent shield = new();
        private readonly TextComponent text = new() { role = TextRole.Strong };
        private readonly ImageComponent cross = new() { picture = "icon/close", active = false };
        private float top, patience;
        private double creationTime;

        public Entry(HintComponent hints)
        {
            this.hints = hints;
            (layout, padding) = (LineLayout.Row(Theme.smallGap), (16, 5, 16, 7));
            Add(shield.Size(24, 28).Align(Align.Center));
            Add(text.Align(Align.Center));
            Add(cross.Size(20, 20).Align(Align.Center));
        }

        public int id { get; private set; }

        public float lifeTime { get; private set; }

        /// <summary>Called when the player presses the line; null to let presses through to the map.</summary>
        public Action? dismiss
        {
            get;
            set
            {
                field = value;
                cross.active = value != null;
            }
        }

        /// <summary>Whether the line has faded in, so that the player may be reading it.</summary>
        public bool hasAppeared => first + age >= 0;

        public override bool takesPointer => dismiss != null;

        private float age => (float)(Frame.RealTime - creationTime);

        public void Begin(int id, float lifeTime, float top)
        {
            this.id = id;
            this.lifeTime = lifeTime;
            this.top = top;
            patience = Patience;
            dismiss = null;
            creationTime = Frame.RealTime;
            UpdateAnimation(0);
        }

        public override bool OnPointerDown(PointerEvent press) => dismiss != null;

        public override bool OnPointerClicked(PointerEvent click)
        {
            dismiss?.Invoke();
            return true;
        }

        public void SetText(LocalizationKey key, object?[] values, Player? about)
        {
            text.SetText(key, values);
            shield.active = about != null;
            if (about != null) shield.SetSide(about.info);
        }

        /// <summary>The height of the line on the screen.</summary>
        public float GetHeight() => hints.placement.scale * Measure(new(hints.placement.width, hints.size.y)).y;

        /// <summary>Lets the line end in this many seconds, even if nobody can read it until then.</summary>
        public void SetTimeLeft(float time) => (lifeTime, patience) = (age + time, 0);

        public void BeginDestruction() => SetTimeLeft(MathF.Min(last, lifeTime - age));

        /// <summary>Moves the line towards its position in the list.</summary>
        /// <returns>Whether the line has expired.</returns>
        public bool Step(float y)
        {
            top += float.Clamp(y - top, -ShiftSpeed * Frame.UnscaledDeltaTime, ShiftSpeed * Frame.UnscaledDeltaTime);
            if (hints.alpha == 0 && patience > 0)
            {
                patience -= Frame.UnscaledDeltaTime;
                creationTime += Frame.UnscaledDeltaTime;
            }
            active = age < lifeTime;
            UpdateAnimation(age);
            return !active;
        }

        public void Arrange()
        {
            var wanted = Measure(new(hints.placement.width, hints.size.y));
            Arrange(new(0, 0, wanted.x, wanted.y));
            UpdateAnimation(age);
        }

        private void UpdateAnimation(float time)
        {
            var leaving = time + last - lifeTime;
            var fading = leaving >= 0 ? leaving : MathF.Min(first + time, 0);
            alpha = fadeAlpha.Evaluate(fading);
            var (bounds, usual) = (hints.placement.place, hints.placement.scale);
            var factor = usual * fadeScale.Evaluate(fading) * loopScale.Evaluate(first + time);
            scale = Vector2.one * factor;
            position = new Vector2(bounds.center.x, bounds.yMin + top + usual * size.y / 2) - size * (factor / 2);
        }
    }
}
