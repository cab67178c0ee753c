/*
 * Turns each JSON file under the skills and talents data folders into a gallery entry that plays
 * that skill in a demo match. All supplies the names and deferred openers, and a talent gets a
 * second entry for its grown form. Open finds the skill in the database, starts the script on a
 * new DemoMatch and hands the match to the node, which adds it as a child, keeps it as large as
 * the parent and shuts it down at the end.
 */
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>The demo of a skill in the size of the window, without any text over it.</summary>
internal sealed class SkillScene(DemoMatch show) : Node
{
    [GalleryScenes, GalleryMoment(SkillDemoScript.Moment)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from folder in new[] { "skills", "talents" }
           from file in Directory.EnumerateFiles(ContentFolder.Of($"data/{folder}"), "*.json", SearchOption.AllDirectories)
           let name = Path.GetFileNameWithoutExtension(file)
           from isGrown in folder == "talents" ? new[] { false, true } : [false]
           select (isGrown ? $"skill/{name}/grown" : $"skill/{name}", (Func<Pictures, Node>)(pictures => Open(pictures, name, isGrown)));

    /// <param name="isGrown">Whether the later form of a talent is shown.</param>
    private static SkillScene Open(Pictures pictures, string name, bool isGrown)
    {
        // Database names can hold folders, so only their last part is compared with the file name.
        // Talents are searched first, and equipment skills only if no talent matches.
        var talent = DatabaseManager.GetFilteredFirst<HeroTalentSkillHeader>(talent => Path.GetFileName(talent.name) == name);
        var skill = isGrown ? talent!.variants[0].skill
            : talent?.skill ?? DatabaseManager.GetFilteredFirst<HeroEquipSkillHeader>(card => Path.GetFileName(card.name) == name)!.skill;
        var show = new DemoMatch(pictures, SkillDemoScript.CreateMatch());
        show.Play(new SkillDemoScript(show.battle, skill!));
        return new(show);
    }

    protected override void OnCreated() => Add(show);

    protected override void LateUpdate(float elapsed)
    {
        // Arranges the match again only when the parent's size has changed.
        if (show.size != parent!.size) show.Arrange(new(0, 0, parent.size.x, parent.size.y));
    }

    protected override void OnDestroyed() => show.OnDeinit(null);
}
