using KX;
using VL2.Database;

namespace VL2.Learning;

/// <summary>
/// Hand-made positions for the skills in one tier of the player's own tree. A tier in which some skills have no position is arranged in rows
/// automatically.
/// </summary>
public sealed class CustomPassiveGraph : DatabaseItem<CustomPassiveGraph>
{
    /// <summary>The number of the tier, counted from 1.</summary>
    public int tier;

    /// <summary>The number of columns and rows.</summary>
    public Vector2 size = Vector2.one;
    public Item[] items = [];

    /// <summary>Whether all these skills have a position. Skills that the server's owner has added may have none.</summary>
    public bool HasAll(PassiveSkillNode[] skills) => Array.TrueForAll(skills, skill => FindPlace(skill) != null);

    public Vector2? FindPlace(PassiveSkillNode node) => Array.Find(items, item => item.skill == ((PassiveSkillInfo)node.info).skill)?.position;

    public sealed class Item
    {
        public PassiveSkill skill;

        /// <summary>The column and the row, counted from 0 in the upper left corner. Fractions are allowed.</summary>
        public Vector2 position;
    }
}
