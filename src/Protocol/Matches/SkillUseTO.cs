/*
 * Reports a skill by slot and tick; the message itself doesn't name the player.
 */
namespace VL2.ServerApi;

public sealed class SkillUseTO : ModelTO
{
    public long tick;
    public int slotIndex;
}
