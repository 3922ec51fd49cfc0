namespace Zt.Orv;

/// <summary>Holds the native side of the social queries.</summary>
public sealed class OrvSocialImpl
{
    public static readonly OrvSocialImpl instance = new();

    public readonly IOrvSocial social = new NativeOrvSocial();
}
