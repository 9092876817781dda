using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Dorvane.LocalHall.Web;

/// <summary>The lists that the lobby starts with. There are no offers and no news here yet.</summary>
internal static class LobbyPages
{
    public static void Map(IEndpointRouteBuilder site)
    {
        Answer("/api/recharge/getlist", """{"ret":"success","data":[]}""");
        Answer("/api/recharge/getstatistics", """{"ret":"success","data":[]}""");
        Answer("/api/notice/activity", """{"data":[]}""");
        Answer("/api/notice/notice", """{"data":[]}""");
        Answer("/api/normal/shopnum", """{"ret":"success","msg":"","data":{}}""");

        void Answer(string address, string list) => site.MapGet(address, () => WebSite.Json(list));
    }
}
