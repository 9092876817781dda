/*
 * Progress of a download; DS_DOWNLOADING must stay 0, the default that new downloads start with.
 */
namespace Dorvane.Client.Net.Download;

public enum DownloadState : byte
{
    DS_DOWNLOADING,
    DS_DOWNLOADED_OK,
    DS_DOWNLOADED_ERROR,
}
