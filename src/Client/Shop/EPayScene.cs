namespace Dorvane.Client.Shop;

/// <summary>Where a player pays: on a page of the web site, or in a store. Whatever else the site may say is a store, too.</summary>
public enum EPayScene
{
    Unknown,
    H5,
    App,
}
