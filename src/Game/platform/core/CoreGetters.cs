namespace Zt.Orv;

/// <summary>The numbers of the core family's getters.</summary>
internal static class CoreGetters
{
    public const int Init = 0, State = 1, AccessToken = 2, WebUrl = 3, ServerAddress = 4, LaunchingState = 5;
    public const int MaxRankingSize = 6, HasServiceProperties = 7, LaunchingInfo = 8;
}
