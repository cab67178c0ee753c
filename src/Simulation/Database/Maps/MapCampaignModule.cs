using VL2.Managers;

namespace VL2.Database.Map;

/// <summary>Who may play the map in the campaign, and how long timed matches last there.</summary>
public sealed class MapCampaignModule : MapModuleBase
{
    public AIComplexitySupport availableComplexity = AIComplexitySupport.All;
    public HeroInfo[]? allHeroes;
    public HeroInfo[]? availableHeroes;
    public float easyModeCooldown = 300;
    public float normalModeCooldown = 240;
    public float hardModeCooldown = 180;
    public float expertModeCooldown = 90;

    public float GetTimeModCooldown(AIComplexity complexity) => complexity switch
    {
        AIComplexity.Normal => normalModeCooldown,
        AIComplexity.Hard => hardModeCooldown,
        AIComplexity.Expert => expertModeCooldown,
        _ => easyModeCooldown,
    };
}
