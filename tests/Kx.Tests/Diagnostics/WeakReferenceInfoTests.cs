/*
 * Checks WeakReferenceInfo, which counts registered objects by type without keeping them alive.
 * Its state is static, so the constructor switches it on, and Dispose switches it off and clears
 * it for the next test. The tests decide what is alive by holding the lists that Register returns.
 */
using System.Runtime.CompilerServices;
using KX;

namespace Kx.Tests.Diagnostics;

public class WeakReferenceInfoTests : IDisposable
{
    public WeakReferenceInfoTests() => WeakReferenceInfo.enabled = true;

    public void Dispose()
    {
        WeakReferenceInfo.enabled = false;
        WeakReferenceInfo.Clear();
    }

    [Fact]
    public void ComparesWhatIsAliveWithWhatWasSaved()
    {
        var objects = Register(3);
        WeakReferenceInfo.Save();
        objects.AddRange(Register(2));

        // Five are alive now and three were when saved, which leaves two new ones.
        Assert.Equal("5-3=2", WeakReferenceInfo.CompareTypenames()[typeof(Tracked).FullName!]);
        WeakReferenceInfo.Clear();
        Assert.Empty(WeakReferenceInfo.CompareTypenames());
        // Without this, the collector may take the objects after the last use of the list, even
        // before the method ends.
        GC.KeepAlive(objects);
    }

    [Fact]
    public void ForgetsObjectsThatAreGone()
    {
        RegisterAndForget();
        var alive = Register(1);
        GC.Collect();
        Assert.Equal(1, WeakReferenceInfo.GetCount());
        Assert.Equal([typeof(Tracked).FullName!], WeakReferenceInfo.GetAliveTypes(withStack: true));
        GC.KeepAlive(alive);
    }

    [Fact]
    public void RegistersNothingWhileSwitchedOff()
    {
        WeakReferenceInfo.enabled = false;
        var objects = Register(1);
        Assert.Equal(0, WeakReferenceInfo.GetCount());
        GC.KeepAlive(objects);
    }

    /// <summary>
    /// Kept out of line so that no reference to the list remains in the frame of the test when it
    /// collects.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void RegisterAndForget() => Register(3);

    private static List<Tracked> Register(int count)
    {
        var objects = Enumerable.Range(0, count).Select(_ => new Tracked()).ToList();
        foreach (var tracked in objects) WeakReferenceInfo.Register(tracked, withStack: false, withExtraInfo: true);
        return objects;
    }

    private sealed class Tracked;
}
