/*
 * Pairs a text with its seconds on screen; in a default value ShowInfo is null, which marks an
 * unknown key in lookups.
 */
namespace Dorvane.Client.Config;

public readonly record struct StringTableOnce(string ShowInfo, byte ShowTime);
