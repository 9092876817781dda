/*
 * Pairs an atlas's name with its ID, the key in Trov_Atlas_Dic.
 */
namespace Dorvane.Client.Config;

public readonly record struct Trov_Atlas(byte AtlasID, string AtlasName);
