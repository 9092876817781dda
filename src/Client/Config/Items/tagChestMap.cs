/*
 * Holds the chests by ChestID; LoadRoleChestConfig replaces the whole object, so a kept reference
 * goes stale.
 */
namespace Dorvane.Client.Config;

public sealed class tagChestMap
{
    public Dictionary<byte, tagChestConfig> ChestMap = [];
}
