using common;

namespace Vandrix;

/// <summary>How this device signs in, as the save keeps it. Without the component nothing is read or written.</summary>
public sealed class KyOrvData : Singleton<KyOrvData>
{
    private EOrvLoginType m_loginType = EOrvLoginType.Guest;

    /// <summary>As it was last loaded or saved.</summary>
    public static EOrvLoginType LoginType
    {
        get => IsValid ? Instance.m_loginType : EOrvLoginType.None;
        set
        {
            if (IsValid) Instance.m_loginType = value;
        }
    }

    public static bool IsInstanced() => IsValid;
    public static EOrvLoginType LoadLoginType() => IsValid ? LoginType = (EOrvLoginType)KySave.LoadOrvLoginType() : EOrvLoginType.Error;

    public static void SaveLoginType(EOrvLoginType aLoginType)
    {
        if (!IsValid) return;
        LoginType = aLoginType;
        KySave.SaveOrvLoginType((int)aLoginType);
    }

    public static bool IsExistsOrvLoginType() => IsValid && KySave.IsExistsOrvLoginType();
    public static bool IsGuestLogin() => LoadLoginType() == EOrvLoginType.Guest;

    /// <summary>The next login is a first one.</summary>
    public static void ResetOrvLoginType()
    {
        if (IsValid) KySave.ResetOrvLoginType();
    }

    public static SaveConnectAccountType GetSaveConnectAccountType() => LoginType switch
    {
        EOrvLoginType.Google => SaveConnectAccountType.SAVE_CONNECT_ACCOUNT_TYPE_GOOGLEPLAY,
        EOrvLoginType.GameCenter => SaveConnectAccountType.SAVE_CONNECT_ACCOUNT_TYPE_GAMECENTER,
        EOrvLoginType.Facebook => SaveConnectAccountType.SAVE_CONNECT_ACCOUNT_TYPE_FACEBOOK,
        _ => SaveConnectAccountType.SAVE_CONNECT_ACCOUNT_TYPE_NONE,
    };
}
