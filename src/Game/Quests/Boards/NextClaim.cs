using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Quests;

/// <summary>What can be taken is green, and only one thing on a page is golden: the next. It hops when its turn comes.</summary>
internal sealed class NextClaim
{
    private ButtonComponent? next;

    /// <param name="claims">All that can be taken, and maybe some that can't be seen now.</param>
    public void Mark(params IEnumerable<ButtonComponent> claims)
    {
        var last = next;
        next = null;
        foreach (var claim in claims)
        {
            if (claim.isVisible) next ??= claim;
            claim.isGift = true;
            claim.kind = claim == next ? ButtonKind.Next : ButtonKind.Quiet;
            claim.SetColor(claim == next ? null : Theme.good);
        }
        if (next != last) next?.motion.Hop();
    }
}
