/*
 * Links a title's ID to its name; instances with equal values compare equal.
 */
namespace Dorvane.Client.Config;

public sealed record tagTitleConfig(byte TitleID, string TitleName);
