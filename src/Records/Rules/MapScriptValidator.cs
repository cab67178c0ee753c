using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay;
using static VL2.Database.AI.TriggerInfo;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Database.Rules;

/// <summary>Finds mistakes in a map's script, such as references to missing points, or groups of triggers that are never switched on.</summary>
internal sealed class MapScriptValidator : RecordValidator<MapData>
{
    private const string Place = "bot.triggerInfo";

    protected override void Check(MapData map)
    {
        Expect(map.points.list.Count <= BuildingSet.MaxPoints, "points", $"A map has at most {BuildingSet.MaxPoints} points");
        var script = map.bot.triggerInfo ?? new();
        var elements = script.groups.SelectMany(group => group.elements).ToArray();
        var (conditions, actions) = (elements.SelectMany(element => element.conditions).ToArray(),
            elements.SelectMany(element => element.actions).ToArray());
        foreach (var error in conditions.Concat<object>(actions).SelectMany(part => MissingPoints.Find(part, map))) Expect(false, Place, error);
        foreach (var timer in conditions.OfType<ConditionTimer>())
            Expect(actions.OfType<ActionSetTimer>()
                .Any(action => action.timerName == timer.timerName && action.action == ActionSetTimer.TimerAction.Start), Place,
                $"The script never starts the timer \"{timer.timerName}\"");
        CheckGroups(script.groups, actions.OfType<ActionGroupSetState>().ToArray());
        foreach (var spline in map.environment.autoSkills.skillSplines.Where(spline => !spline.isEnabled && spline.skillType != SkillType.None))
            Expect(actions.OfType<ActionAutoSkills>().Any(action => action.autoSkillsToActivate.Contains(spline.skillType))
                || MapHeaderValidator.FindEndEffects(map).Any(end => end.autoSkillsToActivate.Contains(spline.skillType)),
                Place, $"The script never activates {spline.skillType}");
        foreach (var wait in map.tutorial.tutorialChapters.SelectMany(chapter => chapter.steps).OfType<WaitNextPanel>())
            Expect(actions.OfType<ActionShowNextPanel>().Any(), Place, "A lesson waits for the script, which has no action that continues it");
    }

    private void CheckGroups(TriggerGroup[] groups, ActionGroupSetState[] switches)
    {
        foreach (var name in switches.SelectMany(action => action.groupNames))
            Expect(Array.Exists(groups, group => group.comment == name), Place, $"There is no group \"{name}\"");
        for (var i = 0; i < groups.Length; i++)
            Expect(groups[i].enabled
                || Array.Exists(switches,
                    action => action.enabledState
                    && (action.all || action.groupIndexes.Contains(i) || action.groupNames.Contains(groups[i].comment))),
                Place, $"The script never activates the group \"{groups[i].comment}\"");
    }
}
