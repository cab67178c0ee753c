using KX;
using KX.Content;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Managers;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The giant's speech bubble beside his head. It stays on the screen even when the giant is outside of the view.</summary>
internal sealed class GorvakSpeech : Node
{
    /// <summary>Seconds for which he speaks about an emotion.</summary>
    private const float EmotionTime = 4;

    private const float MaxWidth = 190, Margin = 14;

    /// <summary>The position of the speech bubble relative to the giant's feet.</summary>
    private static readonly Vector2 mouth = new(215, 410);

    private readonly GameplayComponent root;
    private readonly GorvakBoss gorvak;
    private readonly PanelComponent panel = new();
    private readonly TextComponent text = new() { role = TextRole.Strong };
    private LocalizationKey said;

    public GorvakSpeech(GameplayComponent root, GorvakBoss gorvak)
    {
        (this.root, this.gorvak) = (root, gorvak);
        (panel.layout, panel.padding) = (LineLayout.Row(Theme.smallGap), (10, 6, 16, 8));
        panel.Add(new ImageComponent { picture = "icon/giant" }.Size(36, 36).Align(Align.Center));
        panel.Add(text.MaxWidth(MaxWidth).Align(Align.Center));
        Add(panel).SetVisible(false);
    }

    /// <summary>The area of the bubble on the screen; null while he is silent.</summary>
    public Rect? place => panel.isVisible ? panel.placeOnStage : null;

    protected override void Update(float elapsed)
    {
        var words = FindText();
        panel.SetShown(!words.IsNone());
        if (words.IsNone() || words == said) return;
        said = words;
        text.SetText(words);
        AudioManager.Play("creature/gorvak-talk");
        panel.Show(Appearance.Again);
    }

    /// <summary>
    /// Chooses the text. Emotions take precedence over actions. After his defeat, the giant is silent until he has fallen to the ground.
    /// </summary>
    private LocalizationKey FindText()
    {
        if (gorvak.values.state == GorvakBoss.State.Die) return gorvak.hasFallen ? gorvak.emotion?.says ?? default : default;
        var time = root.battle.time;
        if (gorvak.emotion is { } emotion && !emotion.says.IsNone() && !time.IsPast(gorvak.values.emotionTick, EmotionTime)) return emotion.says;
        return gorvak.action?.says ?? default;
    }

    protected override void LateUpdate(float elapsed)
    {
        var (camera, position) = (root.camera, gorvak.config.position);
        var isLeft = camera.WorldToScreen(position).x > root.size.x * 0.6f;
        var at = camera.WorldToScreen(position + new Vector2(isLeft ? -mouth.x : mouth.x, mouth.y) * gorvak.config.size);
        var size = panel.Measure(Vector2.one * float.PositiveInfinity);
        var area = camera.free.Inset(Margin);
        panel.Arrange(new(
            float.Clamp(isLeft ? at.x - size.x : at.x, area.x, area.xMax - size.x),
            float.Clamp(at.y - size.y / 2, area.y, area.yMax - size.y), size.x, size.y));
    }
}
