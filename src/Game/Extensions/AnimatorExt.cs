using Stage.Animation;

namespace VL2.Extensions;

public static class AnimatorExt
{
    /// <summary>Views share code but not all their animations: ask before setting what one may lack.</summary>
    public static bool ParamExists(this Animator animator, string param) => animator.HasParameter(param);
}
