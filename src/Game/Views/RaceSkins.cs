using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Views;

/// <summary>Finds the skins that a player has chosen for a race's soldiers and buildings. They don't affect the simulation.</summary>
public static class RaceSkins
{
    extension(RaceInfo race)
    {
        /// <param name="leader">The player's chosen hero and skins; null for the default look.</param>
        public SkinInfo GetSoldiers(Matching.HeroChoice? leader)
        {
            var hero = leader == null ? 0 : race.IsLedBy(leader) ? leader.clientId : race.FindHero()?.clientId ?? 0;
            return race.skinsInfo!.GetSkin(hero, race.Find(leader).skinUnitIndex)!.data!;
        }

        /// <inheritdoc cref="GetSoldiers"/>
        public PictureId GetPicture(BuildingInfo building, Matching.HeroChoice? leader)
        {
            var look = race.Find(leader).skinBuildingIndex;
            var hero = look == 0 ? 0 : race.FindHero()?.clientId ?? 0; // skins belong to heroes of this race, and the leader can be from another
            return building.parameters!.skinsInfo!.GetSkin(hero, look)!.data!.viewResource;
        }

        private Matching.RaceLook Find(Matching.HeroChoice? leader)
            => leader == null ? default
                : race.IsLedBy(leader)
                    ? new(race.clientId, leader.skinUnitIndex, leader.skinBuildingIndex)
                    : Array.Find(leader.peoples, look => look.clientId == race.clientId);

        private bool IsLedBy(Matching.HeroChoice leader)
            => DatabaseManager.instance.matches.FindHero(leader.clientId)?.race?.clientId == race.clientId;

        private HeroInfo? FindHero() => DatabaseManager.GetFilteredFirst<HeroInfo>(hero => hero.race?.clientId == race.clientId);
    }
}
