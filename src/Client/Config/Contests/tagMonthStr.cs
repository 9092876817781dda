/*
 * Keeps a contest's display texts apart from its rules, under the same ID.
 */
namespace Dorvane.Client.Config;

public sealed record tagMonthStr(byte MonthID, string MonthName, string MonthDec, string MonthIcon);
