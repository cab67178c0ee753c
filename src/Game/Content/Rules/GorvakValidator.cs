/*
 * Checks that the giant can move and that each step of his script can be carried out. Check first
 * looks for the necessary animations, then walks through the phases and their actions. FindError
 * judges a single action and returns the text of the problem, which Check reports with the path of
 * that action.
 */
using VL2.Database;
using VL2.Gameplay.Modules.Environment.Gorvak;
using static VL2.Gameplay.Modules.Environment.Gorvak.StateAnimationSequenceConfig;

namespace VL2.Content.Rules;

/// <summary>Checks the movements and the script of the giant on a map.</summary>
internal sealed class GorvakValidator : RecordValidator<GorvakConfig>
{
    /// <summary>
    /// States that aren't listed here may go without a movement.
    /// </summary>
    private static readonly State[] needed = [State.Idle, State.Cast, State.Laugh, State.Death];

    protected override void Check(GorvakConfig gorvak)
    {
        // An entry with an empty sequence doesn't count as a movement.
        Expect(needed.All(state => gorvak.sequencer.stateItems.Any(item => item.state == state && item.sequenceItems.Length > 0)), "sequencer",
            $"He needs a movement for each of {string.Join(", ", needed)}");
        foreach (var (i, phase) in gorvak.actionHolders.Index())
        {
            var path = $"actionHolders.{i}";
            Expect(phase.actions.Length is > 0 and <= GorvakScript.MaxActions, path, $"A phase has 1 to {GorvakScript.MaxActions} actions");
            // Both indexes count from 0, so the second action of the first phase is
            // "actionHolders.0.actions.1".
            foreach (var (j, action) in phase.actions.Index())
                if (FindError(action) is { } error) Expect(false, $"{path}.actions.{j}", error);
        }
    }

    /// <summary>
    /// The first case that matches decides, so an action shows one problem at a time; null means
    /// that none was found.
    /// </summary>
    private static string? FindError(GorvakAction action) => action switch
    {
        GorvakSkillAction { skillDataResource: null } => "Which skill does he cast?",
        SkeletonAttack2 bones when !bones.skillDataResource.items.Any(element => element is { isSpendsEnergy: true, filter: not null })
            => "This skill needs an element with \"isSpendsEnergy\" and a \"filter\", or it has no targets",
        SkeletonAttack2 { targetPointsCount: > GorvakTargets.Most } or AddUnits { sourcePointIndices.Length: > GorvakTargets.Most }
            => $"He can have at most {GorvakTargets.Most} buildings as targets",
        AddUnits { sourcePointIndices: [] } => "Where do the soldiers come from?",
        AddUnits { moveToPlayer: false, moveToBot: false } => "The soldiers have no target: set \"moveToPlayer\" or \"moveToBot\"",
        _ => null,
    };
}
