using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;

namespace Tools.Economy.Rules;

/// <summary>Every portrait must belong to a hero or be a reward.</summary>
internal sealed class PortraitValidator : EconomyValidator
{
    protected override void Check()
    {
        int[] had = [.. DatabaseManager.GetFiltered<HeroInfo>().Select(hero => hero.clientId), .. GetAll<Avatar>().Select(avatar => avatar.id)];
        foreach (var portrait in DatabaseManager.GetFiltered<AvatarInfo>())
            Expect(had.Contains(portrait.clientId), economy.start, $"Players can't get {portrait.name}: add it to a reward");
    }
}
