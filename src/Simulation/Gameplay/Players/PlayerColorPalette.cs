using KX;
using KX.Content;
using KX.Engine;
using VL2.Database;

namespace VL2.Gameplay;

/// <summary>The colours of a player. Most of them are shades of <see cref="uiColor"/>.</summary>
public sealed class PlayerColorPalette : DataAsset
{
    public Color uiColor;

    /// <summary>The colours of units of some races. Units of other races have the <see cref="uiColor"/>.</summary>
    public ColorItem[] colors = [];

    /// <summary>An icon that identifies the player for colour-blind people.</summary>
    public PictureId achromatopsiaIcon;

    public Color flagColor => uiColor;
    public Color barColor => uiColor;
    public Color startIconColor => uiColor;
    public Color crownColor => Lighten(uiColor);
    public Color soulColor => Lighten(uiColor);
    public Arrow arrow => field ??= new(uiColor);

    public ColorItem GetItem(RaceInfo race)
    {
        foreach (var item in colors)
            if ((item.race & race.raceType) == race.raceType) return item;
        return new() { race = race.raceType, unitColor = uiColor };
    }

    private static Color Lighten(Color color) => Color.Lerp(color, Color.white, 0.45f);

    public struct ColorItem
    {
        /// <summary>The races that this colour applies to.</summary>
        public RaceInfo.Race race;
        public Color unitColor;

        public readonly Color rangesColor => unitColor;
        public readonly Color deathColor => Lighten(unitColor);
        public readonly Color selectionColor => Lighten(unitColor);
    }

    /// <summary>The colours of the arrow that shows where units are sent.</summary>
    public sealed class Arrow(Color own)
    {
        public Gradient arrowColor { get; } = new(new(0, Lighten(own)), new(1, own));
        public Gradient arrowColorEnemy { get; } = new(new(0, own), new(1, Color.Parse("#d8503a")));
        public Gradient arrowColorAlly { get; } = new(new(0, own), new(1, Color.Parse("#6fae3c")));
        public Color internalBorderColor { get; } = own;
        public Color pointsColor { get; } = Lighten(own);
    }
}
