/*
 * Carries a ping; its tick is an int, while SkillUseTO and StateData use long.
 */
namespace VL2.ServerApi;

public sealed class PingTO : ModelTO
{
    public long ms;
    public int tick;
}
