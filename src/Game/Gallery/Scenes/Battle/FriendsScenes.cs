using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Matches;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Several people play at one machine.</summary>
internal static class FriendsScenes
{
    /// <summary>Two, three and four, of whom the first has opened a menu and the others have skills in hand.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from scene in new[] { (guests: 1, map: "two-fords"), (guests: 2, map: "three-wells"), (guests: 3, map: "market-cross") }
           select ($"battle/friends/{scene.guests + 1}", (Func<Pictures, Node>)(pictures => Open(pictures, scene.guests, scene.map, Arrange)));

    /// <summary>The menu that the third of three people has opened.</summary>
    [GalleryScene("battle/friends/menu")]
    public static Node OpenMenu(Pictures pictures)
        => Open(pictures, guests: 2, "three-wells", gameplay => gameplay.hud!.OnBackAction(gameplay.people[2]));

    [GalleryScene("battle/friends/give-up")]
    public static Node OpenQuestion(Pictures pictures)
        => Open(pictures, guests: 2, "three-wells", gameplay => gameplay.hud!.Ask(gameplay.people[2], InputAction.Defeat));

    public static Node Open(Pictures pictures, int guests, string map, Action<GameplayComponent> arrange)
    {
        var friends = new SofaGuests(guests);
        friends.Add(new BegunMatch(pictures, Prepare(map), arrange));
        return friends;
    }

    private static BattleSetup Prepare(string map)
    {
        var setup = MatchScenes.Prepare(map);
        GuestSeats.Assign(setup.mapHeader, setup.matchingResult, setup.matchingResult.connectedPlayers);
        return setup;
    }

    private static void Arrange(GameplayComponent gameplay)
    {
        foreach (var (index, person) in gameplay.people.Index())
        {
            var home = gameplay.battle.gameplay.points.Find(point => point.owner == person.player)!;
            person.player.energy.AddEnergy(270);
            person.selection.points.Add(home);
            if (index == 0) gameplay.hud!.OnTogglePoint(person.player, home);
            else person.skills.TakeSkill(0);
        }
    }
}
