using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The contest that is played at a table.</summary>
/// <param name="Enter">Adds a bot that sits down at the table to the contest, and returns its gold and score.</param>
public sealed record TableContest(byte MonthID, Func<tagRoleInfo, tagRoleMonthInfo> Enter);
