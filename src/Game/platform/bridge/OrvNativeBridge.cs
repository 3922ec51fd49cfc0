using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv;

/// <summary>
/// The way to the native library: an operation is a number and its arguments as one text. Calls are answered later, through
/// <see cref="ORVCallbackManager"/>; getters at once.
/// </summary>
public static class OrvNativeBridge
{
    internal const string CoreClass = Package + "OrvCore";
    internal const string ConfigClass = Package + "OrvConfiguration";
    internal const string UtilClass = Package + "OrvUtil";
    internal const string Constructor = "new";
    internal const string UiClass = Package + "OrvUi";
    internal const string ObjectsClass = Package + "ObjectManager", CallbacksClass = Package + "CallbackManager";
    internal const string PurchaseClass = Package + "OrvPurchase", ProductInfoClass = Package + "OrvProductInfo";
    internal const string SocialClass = Package + "OrvSocial";
    internal const string RankingClass = Package + "OrvRanking";
    internal const string SupportClass = Package + "OrvSupportPlatform";
    private const string Package = "com.drossel.orv.engine.", OldPackage = "com.drossel.orv.deprecated.";

    public static void CoreCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(CoreClass, "orvCoreCall", funcKey, callback, arguments);
    public static void PurchaseCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(PurchaseClass, "orvPurchaseCall", funcKey, callback, arguments);
    public static void ConfigCall(int funcKey, params object?[] arguments) =>
        Invoke(ConfigClass, "orvConfigCall", funcKey, MakeMessage(arguments));
    public static void UtilCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(UtilClass, "orvUtilCall", funcKey, callback, arguments);
    public static void SocialCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(SocialClass, "orvSocialCall", funcKey, callback, arguments);
    public static void RankingCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(RankingClass, "orvRankingCall", funcKey, callback, arguments);
    public static void UiCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(UiClass, "orvUiCall", funcKey, callback, arguments);
    public static void SupportPlatformCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(SupportClass, "orvSupportPlatformCall", funcKey, callback, arguments);
    public static void MailCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(OldPackage + "OrvGameMail", "orvMailCall", funcKey, callback, arguments);
    public static void MsgCall(int funcKey, object? callback, params object?[] arguments) =>
        Call(OldPackage + "OrvMessage", "orvMsgCall", funcKey, callback, arguments);

    public static T? CoreGet<T>(int funcKey, params object?[] arguments) =>
        Get<T>(CoreClass, "orvCoreGet", funcKey, MakeMessage(arguments));
    public static T? PurchaseGet<T>(int funcKey, params object?[] arguments) =>
        Get<T>(PurchaseClass, "orvPurchaseGet", funcKey, MakeMessage(arguments));

    /// <param name="message">goes as it is</param>
    public static T? ConfigGet<T>(int funcKey, string? message) => Get<T>(ConfigClass, "orvConfigGet", funcKey, message);
    public static T? UtilGet<T>(int funcKey, params object?[] arguments) =>
        Get<T>(UtilClass, "orvUtilGet", funcKey, MakeMessage(arguments));
    public static T? SocialGet<T>(int funcKey, params object?[] arguments) =>
        Get<T>(SocialClass, "orvSocialGet", funcKey, MakeMessage(arguments));
    public static T? RankingGet<T>(int funcKey, params object?[] arguments) =>
        Get<T>(RankingClass, "orvRankingGet", funcKey, MakeMessage(arguments));
    public static T? RankingScoreGet<T>(int funcKey, params object?[] arguments) =>
        Get<T>(RankingClass, "orvRankingScoreGet", funcKey, MakeMessage(arguments));
    public static T? UiGet<T>(int funcKey, params object?[] arguments) => Get<T>(UiClass, "orvUiGet", funcKey, MakeMessage(arguments));
    public static T? SupportPlatformGet<T>(int funcKey, params object?[] arguments) =>
        Get<T>(SupportClass, "orvSupportPlatformGet", funcKey, MakeMessage(arguments));

    /// <summary>Frees an object that the native library keeps under this index.</summary>
    public static void ReleaseObject(int handle) => Invoke(ObjectsClass, "removeObject", handle);

    /// <summary>A reference to the object that the native library keeps under this index.</summary>
    internal static INativeObject NewObject(string className, int index) =>
        Invoke(className, Constructor, index) as INativeObject ?? throw new NativeCallException($"{className} has no object {index}.");

    /// <summary>No text, and a type that getters do not have, give the type's default.</summary>
    public static T? ConvertValue<T>(string? text)
    {
        bool isKnown = typeof(T) == typeof(string)
            || typeof(T) == typeof(bool)
            || typeof(T) == typeof(int)
            || typeof(T) == typeof(long)
            || typeof(T) == typeof(double);
        return text is not null && isKnown ? (T)Convert.ChangeType(text, typeof(T)) : default;
    }

    /// <summary>The native library holds its further answers back until the game has taken in a login.</summary>
    internal static void CallWaitingCallbacks()
    {
        using INativeObject type = GetClass(CallbacksClass);
        using INativeObject manager = type.Call("getInstance") as INativeObject
            ?? throw new NativeCallException($"{CallbacksClass} has no instance.");
        manager.Call("callWaitingCallbacks");
    }

    private static void Call(string className, string method, int funcKey, object? callback, object?[] arguments) =>
        Invoke(className, method, funcKey, ORVCallbackHandler.RegisterCallback(callback), MakeMessage(arguments));

    private static T? Get<T>(string className, string method, int funcKey, string? message) =>
        ConvertValue<T>((string?)Invoke(className, method, funcKey, message));

    /// <summary>A static method of a class of the native library.</summary>
    internal static object? Invoke(string className, string method, params object?[] arguments)
    {
        using INativeObject type = GetClass(className);
        return type.Call(method, arguments);
    }

    private static INativeObject GetClass(string name) =>
        (SceneObject.FindFirst<INativeLibrary>()
            ?? throw new NativeCallException($"There is no native library to find {name} in.")).GetClass(name);
}
