/*
 * Gives names to the numbers that ORVResult.GetCode returns, so that callers can compare against
 * constants; IsSuccess does so with the success code. GetCode hands the number over unconverted,
 * so renaming a constant is harmless to the comparison, while changing its value breaks the match.
 * The constants are compiled into the code that uses them, so another assembly has to be rebuilt
 * to see a changed value.
 */
namespace Vandrix;

public sealed partial class ORVResult
{
    /// <summary>The codes that the game knows by name. Others pass through as the native side gives them.</summary>
    public static class ORVResultCode
    {
        public const int ORV_RESULT_CODE_SUCCESS = 0x0;
        public const int ORV_RESULT_CODE_ERROR = 0x1;

        /// <summary>
        /// ORVResult.ToString prints codes in hexadecimal, so this one appears as Code=1001, while
        /// ORVLaunchingInfo logs the same code in decimal, as 4097. Search a log for both forms.
        /// </summary>
        public const int ORV_RESULT_CODE_CONNECTION_FAIL = 0x1001;
        /// <summary>
        /// Not the same code as ORV_RESULT_CODE_TIME_OUT, which is negative; a check for one misses
        /// the other.
        /// </summary>
        public const int ORV_RESULT_CODE_TIMEOUT = 0x1002;
        public const int ORV_RESULT_CODE_INVALID_PARAMETER = 0x1003;
        public const int ORV_RESULT_CODE_NOT_ENOUGH_MEMORY = 0x1004;
        public const int ORV_RESULT_CODE_NOT_INITIALIZED = 0x1005;
        public const int ORV_RESULT_CODE_IMAGE_ENCODING = 0x1006;
        public const int ORV_RESULT_CODE_JSON_PARSING = 0x1007;
        public const int ORV_RESULT_CODE_NOT_A_MAINTHREAD = 0x1008;
        public const int ORV_RESULT_CODE_NOT_LOGIN = 0x1009;
        public const int ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION = 0x100A;
        /// <summary>
        /// 0x100B has no name here. Such a number still arrives in a result, so a switch over these
        /// constants needs a default branch.
        /// </summary>
        public const int ORV_RESULT_CODE_NETWORK_RESTORING = 0x100C;
        public const int ORV_RESULT_CODE_UNSUPPORTED_SERVICE_DOMAIN = 0x100D;
        public const int ORV_RESULT_CODE_LAUNCHING_CONNECTION_FAIL = 0x100E;

        /// <summary>
        /// Several names in this group recur in ORVLaunchingState with other numbers: the game
        /// inspection is 0x2005 here and 8 there. Neither can be cast or computed from the other.
        /// </summary>
        public const int ORV_RESULT_CODE_GAMEINFO_FAIL = 0x2001;
        public const int ORV_RESULT_CODE_CLIENT_VERSION_FAIL = 0x2002;
        public const int ORV_RESULT_CODE_CLIENT_LATEST_VERSION_EXIST = 0x2003;
        public const int ORV_RESULT_CODE_TESSORA_INSPECTION = 0x2004;
        public const int ORV_RESULT_CODE_GAME_INSPECTION = 0x2005;
        public const int ORV_RESULT_CODE_PLATFORM_INSPECTION = 0x2006;
        public const int ORV_RESULT_CODE_BLOCKED_DEVICE = 0x2007;
        public const int ORV_RESULT_CODE_NOT_USABLE_DEVICE = 0x2008;
        public const int ORV_RESULT_CODE_RESOURCE_UPDATE_FAIL = 0x2009;
        public const int ORV_RESULT_CODE_ADMIN_NOT_LOGINABLE = 0x200A;
        public const int ORV_RESULT_CODE_ADMIN_NOT_PLAYABLE = 0x200B;
        public const int ORV_RESULT_CODE_SERVICE_CLOSED = 0x200C;
        public const int ORV_RESULT_CODE_INSPECTION_DETAIL_VIEW = 0x200D;
        public const int ORV_RESULT_CODE_INSPECTION_CLOSE = 0x200E;

        public const int ORV_RESULT_CODE_WAITING_LOGIN = 0x3001;
        public const int ORV_RESULT_CODE_ALREADY_LOGIN = 0x3003;

        public const int ORV_RESULT_CODE_LOGIN_FAIL = 0x4001;
        public const int ORV_RESULT_CODE_USER_CANCELED = 0x4005;
        public const int ORV_RESULT_CODE_GPGS_AUTHCODE_EMPTY = 0x4006;
        /// <summary>
        /// Shares 0x4006 with the constant above, so a result cannot tell the two apart, and a
        /// switch that lists both as cases does not compile.
        /// </summary>
        public const int ORV_RESULT_CODE_AUTHCODE_EMPTY = 0x4006;
        public const int ORV_RESULT_CODE_REQUEST_ACCESS_TOKEN_FAIL = 0x4072;

        public const int ORV_RESULT_CODE_NOT_FOUND_FILE = 0x5001;
        public const int ORV_RESULT_CODE_SERVERRESPONSE_NOT_EQUAL_TRANSACTION_ID = 0xB001;
        public const int ORV_RESULT_CODE_SERVERRESPONSE_SERVER_ERROR = 0xB002;
        public const int ORV_RESULT_CODE_UNKNOWN_ERROR = 0xF000;
        public const int ORV_RESULT_CODE_INTERNAL_ERROR = 0xF001;
        public const int ORV_RESULT_CODE_TICKETAUTH = 0x10001;
        public const int ORV_RESULT_CODE_ALREADY_MAPPED_SNO_TO_ACCOUNT = 0x14006C;
        /// <summary>
        /// Differs from the code above only in the direction of the mapping, so take care not to
        /// swap the two when handling them.
        /// </summary>
        public const int ORV_RESULT_CODE_ALREADY_MAPPED_ACCOUNT_TO_SNO = 0x14006D;
        public const int ORV_RESULT_CODE_TERMSOFUSE_NOT_AGREED = 0x14006E;
        public const int ORV_RESULT_CODE_USER_NOT_CERTIFICATED = 0x140071;

        // The account server's are negative.
        public const int ORV_RESULT_CODE_EXIST_SNO = unchecked((int)0x81000002);
        /// <summary>
        /// The literal is above int.MaxValue, so without unchecked the constant cast would not
        /// compile. The bits are kept: 0x81000005 is 2164260869, less 4294967296 gives -2130706427.
        /// ToString prints it as 81000005 again. A test such as code &gt; 0 for failure would miss
        /// this whole group.
        /// </summary>
        public const int ORV_RESULT_CODE_CANNOT_FOUND_ACCOUNT = unchecked((int)0x81000005);
        public const int ORV_RESULT_CODE_ID_WAS_BANNED = unchecked((int)0x81000006);
        public const int ORV_RESULT_CODE_MAPPED_BY_OTHER_DEVICE = unchecked((int)0x8100003E);
        public const int ORV_RESULT_CODE_ALREADY_MAPPED_ACCOUNT = unchecked((int)0x81000067);
        public const int ORV_RESULT_CODE_PUNISHED_USER = unchecked((int)0x8100006F);
        public const int ORV_RESULT_CODE_BACKGROUND_APP_EXIST = unchecked((int)0x8100100D);
        public const int ORV_RESULT_CODE_INVALID_OAUTH_TICKET = unchecked((int)0x81001010);
        public const int ORV_RESULT_CODE_EXCEEDED_RESET_ACCOUNT = unchecked((int)0x81001011);
        public const int ORV_RESULT_CODE_NOT_EXIST_AUTH_DATA = unchecked((int)0x8100A000);
        public const int ORV_RESULT_CODE_WRITE_AUTH_DATA_FAIL = unchecked((int)0x8100A001);
        public const int ORV_RESULT_CODE_INVALID_USING_API = unchecked((int)0x8100B000);
        public const int ORV_RESULT_CODE_INVALID_USING_LOGIN_API = unchecked((int)0x8100B001);
        public const int ORV_RESULT_CODE_INVALID_ARGUMENT = unchecked((int)0x8100C000);
        public const int ORV_RESULT_CODE_TIME_OUT = unchecked((int)0x8100C001);
        public const int ORV_RESULT_CODE_INVALID_SYSTEM_INFO = unchecked((int)0x8100D000);
        public const int ORV_RESULT_CODE_INVALID_NETWORK = unchecked((int)0x8100D001);
    }
}
