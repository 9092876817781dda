/*
 * Holds a list of tagUmengPackageInfo records, which starts out empty.
 */
namespace Dorvane.Client.Config;

public sealed class tagUmengConfig
{
    public List<tagUmengPackageInfo> m_UmengPackages = [];
}
