using System.Security.Cryptography;
using System.Text;

namespace Vandrix;

public static class String_Extensions
{
    public static readonly UTF8Encoding UTF8Encoding = new(false);

    /// <summary>The key of a text in the master data: the hash of its id's name, the same on every machine.</summary>
    public static int GetHashCodeCompatible(this string text)
    {
        int hash = 0;
        foreach (char c in text) hash = unchecked(hash * 31 + c);
        return hash;
    }

    /// <summary>The text with masked words that must not be shown.</summary>
    public static string ApplyNgword(this string source)
    {
        if (KyMasterDataNgword.IsValid) KyMasterDataNgword.Instance.CheckWord(ref source, false);
        return source;
    }

    public static bool IsSkillEffectName(this string assetName) =>
        assetName == "fx_reflect_invincible" || assetName.StartsWith("fx_skill_", StringComparison.Ordinal);

    /// <summary>"" for any other effect.</summary>
    public static string ToSkillPackagePath(this string assetName) =>
        assetName.IsSkillEffectName() ? Sbt.i + "Fx/fx_skill_pack/" + assetName : "";

    /// <summary>HMAC-SHA-256 in lower-case hexadecimal digits.</summary>
    public static string ToSHA256(this string source, string key) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(UTF8Encoding.GetBytes(key), UTF8Encoding.GetBytes(source)));
}
