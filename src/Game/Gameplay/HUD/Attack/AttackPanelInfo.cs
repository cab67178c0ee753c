using KX;
using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>What the player is told of an attack before it begins.</summary>
public sealed class AttackPanelInfo : DatabaseItem<AttackPanelInfo>
{
    /// <summary>The first that fits counts.</summary>
    public AttackPanelData[] items = [];
}

/// <summary>One judgement of an attack, and when it is true.</summary>
public sealed class AttackPanelData
{
    /// <summary>For buildings whose garrison is a secret.</summary>
    public bool unknownValue;

    /// <summary>The building may fall, so the player hears what it will be then.</summary>
    public bool mayFall;

    /// <summary>All must hold.</summary>
    public GameplayCondition[] conditions = [];
    public ViewContent view;

    public struct ViewContent
    {
        /// <summary>One of them is said, by chance.</summary>
        public LocalizationKey[]? keys;
        public Color textColor;
        public PictureId resultSign;
    }
}
