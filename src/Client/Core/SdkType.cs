/*
 * RuntimeInfo.SdkType holds one of these and starts as SDK_SELF, the zero value.
 */
namespace Dorvane.Client.Core;

public enum SdkType
{
    SDK_SELF,
    SDK_CHANNEL,
    SDK_DERIVED,
}
