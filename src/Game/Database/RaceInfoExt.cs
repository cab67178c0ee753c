using KX.Content;
using VL2.Gameplay;

namespace VL2.Database;

public static class RaceInfoExt
{
    extension(RaceInfo race)
    {
        /// <summary>The colours of the race's units, texts and ranges on a side of the match, as they suit the player's eyes.</summary>
        public PlayerColorPalette.ColorItem GetColors(PlayerInfo side) => side.GetPalette()?.GetItem(race) ?? default;

        /// <summary>One of its soldiers, who looks at the player.</summary>
        public PictureId GetSoldier() => race.unit.animatedInfoSource!.GetAnimation(UnitInfoAnimated.AnimationClipType.Move).textures[^1];
    }
}
