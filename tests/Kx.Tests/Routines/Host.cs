/*
 * Lets a test mark an engine object as destroyed whenever it chooses.
 */
using KX.Engine;

namespace Kx.Tests.Routines;

internal sealed class Host : EngineObject
{
    public void Destroy() => IsDestroyed = true;
}
