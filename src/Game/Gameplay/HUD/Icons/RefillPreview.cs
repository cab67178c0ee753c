using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows on the unit bar of a building how full a skill will make the building, both while a player aims the skill at it and after the cast. If the
/// skill would add no units, the whole bar turns dark while the player aims.
/// </summary>
internal sealed class RefillPreview(GameplayComponent root, PointInfo building, Rect board)
{
    /// <summary>The width of the bar's border.</summary>
    private const float Edge = 2.5f;

    private const float Strength = 0.8f;

    public void Draw(Painter painter)
    {
        var now = building.garrison.value / building.garrison.maxValue;
        var wanted = FindAimed();
        if (wanted <= now) Fill(painter, 0, 1, Theme.outline);
        else if ((wanted ?? FindComing()) is { } share && share > now) Fill(painter, now, share, Theme.good);
    }

    private void Fill(Painter painter, float from, float to, Color color)
        => painter.Fill(new(board.x + from * board.width, board.y + Edge, (to - from) * board.width, board.height - 2 * Edge),
            color.WithAlpha(Strength));

    /// <summary>How full an active skill will make the building, from 0 to 1; null if there is no such skill.</summary>
    private float? FindComing()
    {
        foreach (var effect in building.modificators)
            if (effect.fillsUpTo is { } share) return share;
        return null;
    }

    /// <summary>How full the skill that a player aims at this building would make it, from 0 to 1; null if there is no such skill.</summary>
    private float? FindAimed()
    {
        foreach (var playerInput in root.playerInputs)
            if (playerInput.skills.aim is { } aim && aim.targets.Contains(building))
                return aim.element.modificators.OfType<PointsRecoverUnitsVisual>().FirstOrDefault()?.recoverPercentTarget;
        return null;
    }
}
