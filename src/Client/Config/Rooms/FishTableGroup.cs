/*
 * Ties a GroupID to its TableList, which is held by reference, so later changes to that list show
 * here.
 */
namespace Dorvane.Client.Config;

public sealed record FishTableGroup(byte GroupID, IReadOnlyList<byte> TableList);
