namespace Dorvane.Client.Net.Download;

/// <summary>Purpose of a download. It decides who reads the file.</summary>
public enum DownloadType : byte
{
    /// <summary>Only the caller reads the file: <see cref="FTPClient.Finished"/> isn't called.</summary>
    DOWNLOAD_DEFAULT,
    DOWNLOAD_RANK_INFO,
    DOWNLOAD_Month_Rank,
    DOWNLOAD_CHECK_VER,
    DOWNLOAD_MULTI_FILE,
    DOWNLOAD_ANNOUNCEMENT,
    DOWNLOAD_RANKQuib,
    DOWNLOAD_RANKTrov,
    DOWNLOAD_RANKPloom,
    DOWNLOAD_RANKSkellan,
    DOWNLOAD_Quorvik,
    DOWNLOAD_Tamsel,
}
