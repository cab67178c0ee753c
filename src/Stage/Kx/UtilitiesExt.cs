using KX.Engine;
using Stage.Scene;

namespace KX;

/// <summary>The part of <see cref="Utilities"/> that looks for nodes, inactive ones included.</summary>
public static class UtilitiesExt
{
    extension(Utilities)
    {
        /// <summary>The nearest of the class: the node itself or one above it.</summary>
        public static T? FindReferenceParent<T>(Node? root) where T : class
            => EngineObject.Exists(root) ? root.FindUp<T>() : null;

        /// <summary>The first of the class that fits: the node itself or one below it.</summary>
        public static T? FindReferenceChildren<T>(Node? root, Func<T, bool>? callback = null) where T : class
            => EngineObject.Exists(root) ? root.FindDown(callback) : null;
    }
}
