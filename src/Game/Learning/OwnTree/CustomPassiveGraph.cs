using KX;
using VL2.Database;

namespace VL2.Learning;

/// <summary>Gives the skills in one part of the player's own tree free places. Elsewhere they stand in rows, as their links lead up.</summary>
public sealed class CustomPassiveGraph : DatabaseItem<CustomPassiveGraph>
{
    /// <summary>The number of the part, from 1.</summary>
    public int tier;

    /// <summary>How many columns and rows it has.</summary>
    public Vector2 size = Vector2.one;
    public Item[] items = [];

    /// <summary>Whether each of the skills has its place. The owner of a server can have put others there.</summary>
    public bool HasAll(PassiveSkillNode[] skills) => Array.TrueForAll(skills, skill => FindPlace(skill) != null);

    public Vector2? FindPlace(PassiveSkillNode node) => Array.Find(items, item => item.skill == ((PassiveSkillInfo)node.info).skill)?.position;

    public sealed class Item
    {
        public PassiveSkill skill;

        /// <summary>The column and the row, from 0 in the upper left corner. It can lie between two of them.</summary>
        public Vector2 position;
    }
}
