namespace VL2.ServerApi;

/// <summary>A generated artifact.</summary>
public sealed class GeneratedArtifactItemTO : ArtifactItemTO
{
    public int rarity;
    public int slotType;
    public int heroId;
    public string? subType;
    public string? namePrefix;
    public string? nameSuffix;
    public string? icon;
    public PropertiesTO? properties;

    public sealed class PropertiesTO : ModelTO
    {
        public PassiveSkillModifierTO[]? passiveSkillModifiers;
        public HeroSkillModifierTO[]? heroSkillModifiers;

        public sealed class PassiveSkillModifierTO : ModelTO
        {
            public int passiveSkill;
            public float valueDelta;
        }

        public sealed class HeroSkillModifierTO : ModelTO
        {
            public int skillClientId;
            public string? className;
            public float valueMultiplier;
        }
    }
}
