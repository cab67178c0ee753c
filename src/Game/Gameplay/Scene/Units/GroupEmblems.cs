using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Units;
using VL2.Managers;
using VL2.Views;

namespace VL2.Gameplay.Scene.Units;

/// <summary>
/// Shows a heart over each group of units that belongs to an ally. For colour-blind players every group also has the emblem of its owner.
/// </summary>
internal sealed class GroupEmblems(GameplayComponent root)
{
    private const float Height = 74, HeartHeight = 40, HeartScale = 1.3f;

    private readonly SpriteBatch signs = root.layers.above.Add(new SpriteBatch());
    private readonly Picture shield = root.pictures.Get("emblem/shield");
    private readonly Picture heart = root.pictures.Get("sign/friend");
    private UnitGroup? last;

    public void Clear()
    {
        signs.Clear();
        last = null;
    }

    /// <summary>
    /// Shows the icons of a group over a unit. Calls for further units of the same group do nothing, so that the icons appear once.
    /// </summary>
    public void ShowOver(UnitGroup group, Vector2 position, float alpha)
    {
        if (group == last) return;
        last = group;
        var hasEmblem = UsersManager.instance.settings.colorblind.enabled;
        if (root.IsAlly(group.owner))
            Show(heart, position + new Vector2(0, hasEmblem ? HeartHeight : 0), HeartScale, alpha, Color.white);
        if (!hasEmblem) return;
        var side = group.owner.info.GetPalette()!;
        Show(shield, position, 1, alpha, side.flagColor);
        Show(root.pictures.Get(side.achromatopsiaIcon), position, 1, alpha, Color.white);
    }

    private void Show(Picture picture, Vector2 position, float scale, float alpha, Color owner) => signs.Add(new()
    {
        picture = picture,
        position = position + new Vector2(0, Height),
        scale = new(scale, scale),
        color = Color.white.WithAlpha(alpha),
        owner = owner,
    });
}
