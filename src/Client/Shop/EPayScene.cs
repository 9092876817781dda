namespace Dorvane.Client.Shop;

/// <summary>
/// Where a player pays: on a page of the web site (H5) or in a store. Any other value from the site also means a store.
/// </summary>
public enum EPayScene
{
    Unknown,
    H5,
    App,
}
