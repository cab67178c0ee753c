using System.Runtime.CompilerServices;
using VL2.Gameplay.States;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Room in the state of a match for what one kind of effect remembers. Each kind sees it as a struct of its own.</summary>
[InlineArray(Size)]
public struct EffectMemory
{
    private const int Size = 24;
    private int first;

    internal static ref T As<T>(ref EffectMemory memory) where T : unmanaged
    {
        if (Fit<T>.fault is { } fault) throw new NotSupportedException(fault);
        return ref Unsafe.As<EffectMemory, T>(ref memory);
    }

    /// <summary>Each struct is looked at once. Gaps between its values could hold anything, and so would the hash of the match.</summary>
    private static class Fit<T> where T : unmanaged
    {
        public static readonly string? fault =
            Unsafe.SizeOf<T>() > Size * sizeof(int) ? $"{typeof(T)} is larger than the memory of an effect"
            : StateLayout.Read(typeof(T)).Sum(value => value.size) != Unsafe.SizeOf<T>()
                ? $"{typeof(T)} has gaps: let its values fill whole words, with an int instead of a bool"
            : null;
    }
}
