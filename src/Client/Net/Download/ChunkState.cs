/*
 * Steps a connection passes through in order; an announced size of 0 skips CHUNK_RECV_DATA.
 */
namespace Dorvane.Client.Net.Download;

public enum ChunkState : byte
{
    CHUNK_CONNECT,
    CHUNK_SEND_CMD,
    CHUNK_RECV_SIZE,
    CHUNK_RECV_DATA,
    CHUNK_COMPLETION,
}
