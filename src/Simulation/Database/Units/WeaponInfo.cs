using KX;
using KX.Content;

namespace VL2.Database;

/// <summary>The weapon that units carry on one level.</summary>
public sealed class WeaponInfo : DatabaseItem<WeaponInfo>
{
    public int level;
    public Item[] items = [];

    /// <summary>The weapon as seen from one side.</summary>
    public struct Item
    {
        public PictureId texture;
        public Vector2 offset;

        /// <summary>Drawn behind the unit.</summary>
        public bool backward;
    }
}
