/*
 * Carries what is shown of a task, apart from its conditions and reward.
 */
namespace Dorvane.Client.Config;

public sealed record tagTaskStrInfo(byte TaskID, string TaskName, string TaskDec, string TaskIcon);
