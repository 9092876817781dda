/*
 * Brings the player's cannon data as a single 32-bit value.
 */
namespace Dorvane.Client.Net.Commands;

// Cannons.

public sealed class LC_Cmd_LauncherData : NetCmdBase
{
    [TypeInfo(0)] public uint LauncherData;
}
