namespace VL2.Database.CustomRules;

/// <summary>Towers shoot at whoever comes along, be it their own people.</summary>
public sealed class TowerHitsFriends : CustomRule
{
    public override bool HitsFriends() => true;
}
