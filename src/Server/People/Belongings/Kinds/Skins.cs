using Server.Economy;
using VL2.Database;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Other looks for the player's heroes, for their units or for their buildings.</summary>
public sealed class Skins : Novelty
{
    public override Unbuilt? WaitsFor() => Unbuilt.Skins;

    public override CargoTO Show(int hero = 0) => GiftTable.Make(Type.SkinHero, hero, 0);

    private protected override IEnumerable<(CargoTO thing, Action take)> FindMissing(Turn turn)
        => from hero in turn.person.heroes
           from skin in FindAll(turn.server.records, hero).Distinct()
           where !skin.owned.Contains(skin.index)
           select (GiftTable.Make(skin.type, hero.clientId, skin.index), new Action(() => skin.owned.Add(skin.index)));

    private static IEnumerable<(Type type, HashSet<int> owned, int index)> FindAll(MatchRecords records, OwnedHero hero)
    {
        var info = records.FindHero(hero.clientId);
        return
        [
            .. from skin in info?.skin?.items ?? []
               select (Type.SkinHero, hero.skins, skin.skinIndex),
            .. from skin in info?.race?.skinsInfo?.items ?? []
               where skin.heroId == 0 || skin.heroId == hero.clientId
               select (Type.SkinHeroUnit, hero.unitSkins, skin.skinIndex),
            .. from building in records.Get<BuildingParametersInfo>()
               from skin in building.skinsInfo?.items ?? []
               where skin.heroId == hero.clientId
               select (Type.SkinHeroBuilding, hero.buildingSkins, skin.skinIndex),
        ];
    }
}
