namespace Dorvane.Client.Config;

public static class UpdateAddresses
{
    /// <summary>The address of the <see cref="ServerVersionFile"/>, which announces the newest version.</summary>
    public static string GetFTPVersionURL(this RuntimeInfo info)
    {
        var setting = ServerSetting.Instance;
        return $"{setting.RunFtp}/{setting.VERSION_DIR}/{info.GetPlatformString()}_{info.PackageName}.xml";
    }
}
