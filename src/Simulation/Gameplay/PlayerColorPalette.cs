using KX;
using KX.Content;
using KX.Engine;
using VL2.Database;

namespace VL2.Gameplay;

/// <summary>All colours in which one side is shown.</summary>
public sealed class PlayerColorPalette : DataAsset
{
    public Color uiColor;
    public ColorItem[] colors = [];
    public Color soulColor;
    public Color startIconColor;
    public Color flagColor;
    public Color talentBackColor;
    public Color crownColor;
    public BattleResultPlanksColor battleResultPlanksColor;
    public Color buildColor;
    public Arrow arrow = new();
    public Color barColor;

    /// <summary>Tells the side from others for people who see no colours.</summary>
    public PictureId achromatopsiaIcon;
    public PictureId flag;

    /// <summary>Colours of a race that the palette doesn't know are all transparent.</summary>
    public ColorItem GetItem(RaceInfo race)
    {
        foreach (var item in colors)
            if ((item.race & race.raceType) == race.raceType) return item;
        return default;
    }

    public struct ColorItem
    {
        /// <summary>The colours can serve several races.</summary>
        public RaceInfo.Race race;
        public Color textColor;
        public Color backColor;
        public Color deathColor;
        public Color selectionColor;
        public Color unitColor;
        public Color rangesColor;
    }

    public struct BattleResultPlanksColor
    {
        public Color mainPlank;
        public Color skillInfoPlank;
        public Color ratingPlank;
    }

    /// <summary>The arrow that shows where units are sent.</summary>
    public sealed class Arrow
    {
        public Gradient arrowColor = new();
        public Gradient arrowColorEnemy = new();
        public Gradient arrowColorAlly = new();
        public Color internalBorderColor;
        public Color pointsColor;
    }
}
