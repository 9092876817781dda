using System.Reflection;
using System.Runtime.Loader;
using System.Security.Cryptography;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.App;

/// <summary>
/// Runs a hot fix, an assembly that is delivered with the resources. The resources are downloaded unprotected, so the
/// assembly is only loaded if it is signed by the publisher. A build without the publisher's key loads none.
/// </summary>
public sealed class HotFixManager : SingletonMono<HotFixManager>
{
    private const string Folder = "HotFixRes/";

    public void LoadDLL()
    {
        if (Load("HotFix") is not { } code)
        {
            LogMgr.Log("HotFix: is not exists");
            return;
        }
        var signature = Load("HotFixSignature");
        if (!IsSigned(code, signature, ServerSetting.Instance.HotFixKey))
            return;
        try
        {
            var context = new AssemblyLoadContext("HotFix");
            var repair = context.LoadFromStream(new MemoryStream(code));
            var type = repair.GetType("HotFix.TestClass", throwOnError: true)!;
            var method = type.GetMethod("Test", BindingFlags.Public | BindingFlags.Static, []);
            method?.Invoke(null, null);
        }
        catch (Exception fault)
        {
            // A fault in the hot fix itself arrives wrapped in another one.
            var cause = fault.InnerException ?? fault;
            LogMgr.Log("HotFix: LoadAssembly is fail :" + cause.Message);
        }
    }

    /// <summary>Checks an ECDSA signature of the whole file. The public key is in Base64.</summary>
    private static bool IsSigned(byte[] code, byte[]? signature, string publicKey)
    {
        if (signature is null || publicKey.Length == 0)
            return false;
        try
        {
            using var key = ECDsa.Create();
            key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKey), out _);
            return key.VerifyData(code, signature, HashAlgorithmName.SHA256);
        }
        catch (Exception fault) when (fault is CryptographicException or FormatException)
        {
            return false;
        }
    }

    private static byte[]? Load(string name) =>
        ResManager.Instance.LoadObject<TextAsset>(name, Folder, ResType.HotFixRes)?.Bytes;
}
