using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The contest that a table is for.</summary>
/// <param name="Enter">Signs up a bot that sits down there.</param>
public sealed record TableContest(byte MonthID, Func<tagRoleInfo, tagRoleMonthInfo> Enter);
