using KX;
using KX.Content;

namespace VL2.Database;

/// <summary>The glow that skills give to the units of a race.</summary>
public sealed class SkillEffectInfo : DataAsset
{
    public SkillItem[]? skillItems;

    public sealed class SkillItem
    {
        public EffectType effectType;
        public PictureId picture;
        public Offset offset;
        public Color customColor = Color.white;

        /// <summary>The colour that is mixed with the unit's own colours.</summary>
        public Color bodyColor = Color.white;
    }

    public enum EffectType : byte
    {
        None,
        Rage,
        SpeedUp,
        Plague,
        Freeze,
        Slowdown,
        Exploring,
        KillAura,
        Sacrifice,
        Stone,
        Ambush,
        Disarmed,
        Charmed,
        Armed,
    }

    /// <summary>Where the glow is on the unit.</summary>
    public enum Offset : byte
    {
        /// <summary>The glow lies on the ground, under the unit's feet.</summary>
        Bottom,

        /// <summary>Above the unit's head.</summary>
        Top,

        /// <summary>Around the whole unit.</summary>
        Special,
    }
}
