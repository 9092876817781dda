/*
 * Pairs a name with two app keys and compares by value.
 */
namespace Dorvane.Client.Config;

public sealed record tagUmengPackageInfo(string Name, string iOS_AppKey, string Android_AppKey);
