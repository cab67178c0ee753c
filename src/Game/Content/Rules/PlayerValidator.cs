/*
 * Demands a visible uiColor; without a palette the comparison with null fails too.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class PlayerValidator : RecordValidator<PlayerInfo>
{
    protected override void Check(PlayerInfo player)
        => Expect(player.palette?.uiColor.a > 0, "palette", "A side without a colour (\"uiColor\") would be invisible");
}
