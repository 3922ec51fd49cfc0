/*
 * Numbers the login and account operations for CoreCall, which sends the integer over the bridge,
 * so changing a value here makes the native side run a different operation.
 */
namespace Zt.Orv;

/// <summary>The numbers of the core family's calls.</summary>
internal static class CoreCalls
{
    public const int Login = 0, LoginByProvider = 1, Logout = 2, Suspend = 3, ResetAccount = 4, WithdrawAccount = 5;
    public const int Mapping = 6, MappingByType = 7, Remapping = 8, ServerUtc = 9, ChangeGuestMemberNo = 10;
    public const int ShortTermTicket = 11, TransferKey = 12, TransferAccount = 13, ServiceProperties = 14;
    public const int LoginWithData = 15, RemappingWithData = 16, Resume = 17, LogoutWithView = 18, LoginByGuest = 19;
}
