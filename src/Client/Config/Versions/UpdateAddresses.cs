namespace Dorvane.Client.Config;

/// <summary>Where the client finds its updates.</summary>
public static class UpdateAddresses
{
    /// <summary>Where the newest version is announced.</summary>
    public static string GetFTPVersionURL(this RuntimeInfo info)
    {
        var setting = ServerSetting.Instance;
        return $"{setting.RunFtp}/{setting.VERSION_DIR}/{info.GetPlatformString()}_{info.PackageName}.xml";
    }
}
