/*
 * Holds the built-in texts, keyed first by SystemTextId and then by language, so that they can be
 * shown without the text tables; KyTextReplaceLocal and LabelTexts ask for them by id. The whole
 * table is built once, when the class is initialised, and nearly all of it through Row. Entries
 * are set by index, so a second one for the same id would silently replace the first. Marks such
 * as {0} are filled by position and must keep their meaning in each language, though a translation
 * may leave some out. {size_mb} is a named mark, which string.Format would reject.
 */
namespace Vandrix;

public static partial class SystemTextMaster
{
    /// <summary>Korean readers get the Japanese text where there is none of their own.</summary>
    private static readonly Dictionary<SystemTextId, Dictionary<SystemLanguage, string>> entries = new()
    {
        [SystemTextId.Error] = Row("Error", "エラー", "错误", "錯誤"),
        [SystemTextId.Retry] = Row("Retry", "リトライ", "重试", "重試"),
        [SystemTextId.CantLoadAssetBundle] = Row(
            "Game data could not be loaded.\nPlease check your connection and try again.\nIf it keeps happening, get in touch with us.",
            "リソースのロードに失敗しました。\n通信環境を確認してもう一度試してください。\n複数回発生する場合はお問い合わせください。",
            "读取资源失败。\n请先检查网络环境后再试一次。\n若问题重复发生，请联系客服。",
            "讀取資源失敗。\n請先檢查通訊環境後再嘗試一次。\n若問題重複發生，請洽詢客服。"),
        [SystemTextId.CantStoreAssetBundle] = Row(
            "Game data could not be stored.\nPlease make room on your disk, or see\nthat the game may write there.",
            "リソースを保存できませんでした。\n空き容量と書き込み権限を\n確認してください。",
            "无法储存游戏资源。\n请确认磁盘有足够的空间，\n且允许游戏写入。",
            "無法儲存遊戲資源。\n請確認磁碟有足夠的空間，\n且允許遊戲寫入。"),
        [SystemTextId.AccountsLost] = Row(
            "The file with your account is gone or empty:\n{0}",
            "アカウントのファイルがないか、空になっています：\n{0}",
            "保存账号的文件不见了，或是空的：\n{0}",
            "儲存帳號的檔案不見了，或是空的：\n{0}"),
        [SystemTextId.AccountsDamaged] = Row(
            "The file with your account is damaged:\n{0}",
            "アカウントのファイルが壊れています：\n{0}",
            "保存账号的文件已损坏：\n{0}",
            "儲存帳號的檔案已損壞：\n{0}"),
        [SystemTextId.AccountsNewer] = Row(
            "A newer version of the game has written this file. Please play with that one.\n{0}",
            "このファイルは新しいバージョンのゲームで作られました。そちらで遊んでください。\n{0}",
            "这个文件由较新版本的游戏写入，请用该版本继续。\n{0}",
            "這個檔案由較新版本的遊戲寫入，請用該版本繼續。\n{0}"),
        [SystemTextId.AccountsClosed] = Row(
            "The game may not read and write the file with your account:\n{0}",
            "アカウントのファイルを読み書きできません：\n{0}",
            "游戏无法读写保存账号的文件：\n{0}",
            "遊戲無法讀寫儲存帳號的檔案：\n{0}"),
        [SystemTextId.AccountsCopy] = Row(
            "There is a copy of {0}.", "{0} のコピーがあります。", "有一份 {0} 的副本。", "有一份 {0} 的副本。"),
        [SystemTextId.AccountsUseCopy] = Row("Use the copy", "コピーを使う", "使用副本", "使用副本"),
        [SystemTextId.AccountsBeginAnew] = Row("Begin anew", "新しく始める", "重新开始", "重新開始"),
        [SystemTextId.AccountsWhoIsIt] = Row(
            "This device no longer knows who you are. Have you played here before?",
            "この端末にはプレイヤーの記録がありません。前にここで遊びましたか？",
            "这台设备不记得你是谁了。你以前在这里玩过吗？",
            "這台裝置不記得你是誰了。你以前在這裡玩過嗎？"),
        [SystemTextId.AccountsOthers] = Row("Others", "ほかの人", "其他人", "其他人"),
        [SystemTextId.AccountsNobody] = Row("I am new here", "はじめてです", "我是新玩家", "我是新玩家"),
        [SystemTextId.StagesOfOthers] = Row(
            "This device still holds drafts of stages from another account. Do you want to delete them?",
            "この端末には別のアカウントで製作中のステージがあります。削除しますか？",
            "这台设备上还有另一个账号制作中的舞台。要删除吗？",
            "這台裝置上還有另一個帳號製作中的舞台。要刪除嗎？"),
        [SystemTextId.StagesDelete] = Row("Delete", "削除", "删除", "刪除"),
        [SystemTextId.StagesKeep] = Row("Keep them", "残す", "保留", "保留"),
        [SystemTextId.ErrorCodeFormat] = Row("Error code: {0}", "エラーコード：{0}", "错误代码：{0}", "錯誤代碼：{0}"),
        [SystemTextId.Check] = Row("Confirm", "確認", "确认", "確認"),
        [SystemTextId.Complete] = Row("Done", "完了", "完成", "完成"),
        [SystemTextId.Failed] = Row("Failed", "失敗", "失败", "失敗"),
        [SystemTextId.Okay] = Row("OK", "OK", "OK", "OK"),
        [SystemTextId.Cancel] = Row("Cancel", "キャンセル", "取消", "取消"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN00] = Row(
            "You could not be logged in.\nTry again?",
            "ログインできませんでした。\nもう一度試しますか？",
            "登录失败。\n要再试一次吗？",
            "登入失敗。\n要再試一次嗎？"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN01] = Row(
            "Start with a new save?",
            "新しいセーブデータで始めますか？",
            "要用新的存档开始吗？",
            "要以新的存檔開始嗎？"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN02] = Row(
            "Log in to your account?",
            "アカウントにログインしますか？",
            "要登录你的账号吗？",
            "要登入你的帳號嗎？"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON00] = Row("Yes", "はい", "是", "是"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON01] = Row("No", "いいえ", "否", "否"),
        [SystemTextId.TX_HOME_SAVE_LINK_TITLE] = Row("Link your save", "セーブデータ連携", "存档关联", "存檔連結"),
        [SystemTextId.TX_HOME_SAVE_LINK_TEXT00] = Row(
            "Share your save with another copy?",
            "別のゲームとセーブデータを共有しますか？",
            "要与另一份游戏共用存档吗？",
            "要與另一份遊戲共用存檔嗎？"),
        [SystemTextId.TX_HOME_SAVE_LINK_TEXT01] = Row(
            "This links two copies of the game on this device.\nWith a single one you need no link.\nYou can also link later, in the settings.",
            "このパソコンの中のアカウントで、両方をつなぎます。\nゲームが1つだけなら必要ありません。\nあとで設定からも連携できます。",
            "两份游戏会通过这台电脑上的账号关联。\n如果只有一份游戏，就不需要关联。\n之后也可以在设置中关联。",
            "兩份遊戲會透過這台裝置上的帳號連結。\n如果只有一份遊戲，就不需要連結。\n之後也可以在設定中連結。"),
        [SystemTextId.TX_HOME_SAVE_LINK_TEXT02] = Row(
            "Your save is linked.",
            "セーブデータを連携しました。",
            "存档已关联。",
            "存檔已連結。"),
        [SystemTextId.TX_HOME_SAVE_LINK_NA_TEXT00] = Row(
            "Your save could not be linked.",
            "セーブデータを連携できませんでした。",
            "存档关联失败。",
            "存檔連結失敗。"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_AUTHORITY00] = Row(
            "To link your save, allow the use of the account.",
            "データを連携するには、アカウントの利用を許可してください。",
            "若要关联存档，请允许使用这个账号。",
            "若要連結存檔，請允許使用這個帳號。"),
        [SystemTextId.TX_HOME_SAVE_LINK_RESTORATION00] = Row(
            "A linked save was found.\nRestore it?",
            "連携済みのセーブデータが見つかりました。\n復元しますか？",
            "找到已关联的存档。\n要恢复吗？",
            "找到已連結的存檔。\n要復原嗎？"),
        [SystemTextId.TX_HOME_SAVE_LINK_RESTORATION01] = Row(
            "Your save is restored.",
            "セーブデータを復元しました。",
            "存档已恢复。",
            "存檔已復原。"),
        [SystemTextId.TX_HOME_SAVE_LINK_GUEST_NO_LOGIN00] = Row(
            "Could not log in as a guest.",
            "ゲストログインに失敗しました。",
            "访客登录失败。",
            "訪客登入失敗。"),
        [SystemTextId.TX_HOME_OVERRIDE_WARNING] = Row(
            "Your present save will be overwritten for good.\nGo on?",
            "現在のデータは上書きされ、元に戻せません。\nよろしいですか？",
            "当前的存档将被覆盖，且无法还原。\n确定要继续吗？",
            "目前的存檔將被覆蓋，且無法還原。\n確定要繼續嗎？"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_TIMEOUT] = Row(
            "Signing in took too long.",
            "ログインがタイムアウトしました。",
            "登录超时。",
            "登入逾時。"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_CONNECTION_FAIL] = Row(
            "There is no connection.",
            "通信に接続できませんでした。",
            "无法连接网络。",
            "無法連接網路。"),
        [SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_AUTH_ERROR] = Row(
            "You could not be logged in.",
            "認証できませんでした。",
            "认证失败。",
            "認證失敗。"),
        [SystemTextId.TX_HOME_ACCOUNT_LINK_Q] = Row(
            "Link this account?",
            "このアカウントを連携しますか？",
            "要关联这个账号吗？",
            "要連結這個帳號嗎？"),
        [SystemTextId.TX_HOME_ACCOUNT_LINK_PLAY] = Row(
            "Link an account",
            "アカウントと連携",
            "关联账号",
            "連結帳號"),
        [SystemTextId.TX_HOME_ACCOUNT_LINK_TITLE] = Row("Link", "連携する", "关联", "連結", korean: "連携"),
        [SystemTextId.TX_HOME_ACCOUNT_RECOVER_TITLE] = Row("Restore", "復元する", "恢复", "復原"),
        [SystemTextId.TX_HOME_ACCOUNT_OVERRID_Q] = Row(
            "Overwrite the linked save?",
            "連携済みのデータに上書きしますか？",
            "要覆盖已关联的存档吗？",
            "要覆蓋已連結的存檔嗎？"),
        [SystemTextId.TX_SIGNUP_NAME_JP] = Row("The Lamp Lands", "灯火の島々", "灯火群岛", "燈火群島"),
        [SystemTextId.TX_SIGNUP_NAME_EN] = Row("The Lamp Lands", "The Lamp Lands", "The Lamp Lands", "The Lamp Lands"),
        [SystemTextId.TX_SIGNUP_RULE_BEGIN] = Row(
            "Agree to the terms of use to start the game.",
            "利用規約に同意してゲームを始めてください。",
            "请同意使用条款后开始游戏。",
            "請同意使用條款後開始遊戲。"),
        [SystemTextId.TX_SIGNUP_START] = Row("Start", "スタート", "开始", "開始"),
        [SystemTextId.TX_SIGNUP_RULE] = Row("Terms of use", "利用規約", "使用条款", "使用條款"),
        [SystemTextId.TX_SIGNUP_MAKE_ACCOUNT] = Row("Make your account!", "アカウントを作ろう！", "创建账号吧！", "建立帳號吧！"),
        [SystemTextId.TX_SIGNUP_NAME_CHANGE] = Row("Change name", "名前を変更", "更改名字", "更改名字"),
        [SystemTextId.TX_SIGNUP_ICON_CHANGE] = Row("Change icon", "アイコンを変更", "更改头像", "更改頭像"),
        [SystemTextId.TX_SIGNUP_RAMDOM_NAME] = Row("Random", "ランダム", "随机", "隨機"),
        [SystemTextId.TX_SIGNUP_CAN_CHANGE_NAME] = Row(
            "Up to 8 wide characters. You can change it later.",
            "全角8文字まで。あとから変更できます。",
            "最多8个全角字符。之后可以更改。",
            "最多8個全形字元。之後可以更改。"),
        [SystemTextId.TX_SIGNUP_TAP_INPUT] = Row("Tap to type", "タップして入力", "点击输入", "點選後輸入"),
        [SystemTextId.TX_SIGNUP_OK] = Row("OK", "決定", "确定", "確定"),
        [SystemTextId.TX_SIGNUP_WELCOME] = Row("Welcome!", "ようこそ！", "欢迎！", "歡迎！"),
        [SystemTextId.TX_SIGNUP_DESCRIPTION] = Row(
            "Form a crew and hold the islands!",
            "仲間とチームを組み、島を守りきろう！",
            "与伙伴组队，守住岛屿吧！",
            "與夥伴組隊，守住領地吧！"),
        [SystemTextId.TX_SIGNUP_NEXT] = Row("Next", "次へ", "下一步", "下一步"),
        [SystemTextId.TX_SIGNUP_BATTLE] = Row("Battle", "バトル", "战斗", "對戰"),
        [SystemTextId.TX_SIGNUP_HAPPY_BATTLE] = Row("Enjoy the battles!", "バトルを楽しもう！", "享受战斗吧！", "享受對戰吧！"),
        [SystemTextId.TX_SIGNUP_FOLLOW] = Row("Follow", "フォロー", "关注", "追蹤"),
        [SystemTextId.TX_SIGNUP_PLUS_FOLLOWER] = Row("Find followers!", "フォロワーを増やそう！", "增加粉丝吧！", "增加粉絲吧！"),
        [SystemTextId.TX_SIGNUP_GO] = Row("GO!", "GO！", "GO！", "GO！"),
        [SystemTextId.TX_DOWNLOADING] = Row(
            "Downloading data.",
            "データをダウンロードしています。",
            "正在下载数据。",
            "正在下載資料。",
            korean: "データをダウンロードしています"),
        [SystemTextId.TX_IN_CONNECTION] = Row("Connecting", "通信中", "连接中", "連線中"),
        [SystemTextId.TX_TUTORIAL_TITLE_MOVE_AND_ATTACK] = Row("Moving and attacking", "移動と攻撃", "移动与攻击", "移動與攻擊"),
        [SystemTextId.TX_TUTORIAL_TITLE_PORTAL_KEY] = Row("Take the lands", "島を取ろう", "占领岛屿", "佔領領地"),
        [SystemTextId.TX_TUTORIAL_BATTLE_OPERATION] = Row("Battle controls", "バトルの操作", "战斗操作", "對戰操作"),
        [SystemTextId.TX_TUTORIAL_TITLE] = Row("Tutorial", "チュートリアル", "教程", "教學"),
        [SystemTextId.TX_USE_RULE] = Row("Terms of use", "利用規約", "使用条款", "使用條款"),
        [SystemTextId.TX_INQUIRY_NO] = Row("Support number", "お問い合わせ番号", "咨询编号", "客服編號"),
        [SystemTextId.TX_HOME_ACCOUNT_LINK_FACEBOOK] = Row(
            "Log in with Facebook",
            "Facebookでログイン",
            "使用Facebook登录",
            "使用Facebook登入"),
        [SystemTextId.TX_HOME_ACCOUNT_UNLINK_FACEBOOK] = Row("Log out", "ログアウト", "退出登录", "登出"),
        [SystemTextId.TX_HOME_FACEBOOK_LOGOUT_TEXT00] = Row("Log out", "ログアウト", "退出登录", "登出"),
        [SystemTextId.TX_HOME_FACEBOOK_LOGOUT_TEXT01] = Row(
            "Log out of Facebook?",
            "Facebookからログアウトしますか？",
            "要退出Facebook登录吗？",
            "要登出Facebook嗎？"),
        [SystemTextId.TX_HOME_FACEBOOK_LOGOUT_TEXT02] = Row("You are logged out.", "ログアウトしました。", "已退出登录。", "已登出。"),
        [SystemTextId.TX_HOME_FACEBOOK_LOGOUT_TEXT03] = Row(
            "You could not be logged out.",
            "ログアウトできませんでした。",
            "退出登录失败。",
            "登出失敗。"),
        [SystemTextId.TX_HOME_ASSETBUNDLE_ALLDOWNLOAD_DIALOG_TITLE] = Row("Download", "ダウンロード確認", "下载确认", "下載確認"),
        [SystemTextId.TX_HOME_ASSETBUNDLE_ALLDOWNLOAD_DIALOG_BODY] = Row(
            "At least {size_mb} MB of game data will be downloaded.\nWi-Fi is recommended.",
            "{size_mb}MB以上のゲームデータをダウンロードします\nWI-FI環境でのダウンロードをおすすめします",
            "将开始下载{size_mb}MB以上的游戏数据\n推荐在WI-FI环境下进行下载",
            "將開始下載{size_mb}MB以上的遊戲資料\n推薦在WI-FI環境下進行下載"),
        [SystemTextId.TX_SIGNUP_TAKEOVER] = Row("Transfer data", "データ引き継ぎ", "数据继承", "資料繼承"),
        [SystemTextId.TX_HOME_RESUME_FAILED] = new()
        {
            [SystemLanguage.English] =
                "You could not be logged in.\n\nIf it keeps happening,\nclose the game and try again\nwhere the connection is good.\n\n",
            [SystemLanguage.Japanese] = "認証に失敗しました\n\n改善されない場合、\nアプリをタスクキルした後に\n通信環境の良い場所で再度お試しください\n\n",
            [SystemLanguage.ChineseSimplified] = "认证失败\n\n若问题一直未改善，\n请在关闭游戏后\n于网络环境较好的地点再次尝试\n\n",
            [SystemLanguage.ChineseTraditional] = "認證失敗\n\n若問題遲遲未改善，\n請在關閉程式後\n於通訊環境較好的地點再次嘗試\n\n",
        },
        [SystemTextId.TX_NETWORK_URGENT_ERROR_CODE_LABEL] = Row("Error code: {0}", "エラーコード：{0}", "错误代码：{0}", "錯誤代碼：{0}"),
        [SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_CONNECTING] = Row("Could not connect", "接続に失敗しました", "连接失败", "連線失敗"),
        [SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_TIMEOUT] = Row(
            "The connection timed out",
            "接続がタイムアウトしました",
            "连接超时",
            "連線已過期"),
        [SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_COMMON] = Row(
            "Something went wrong",
            "エラーが発生しました",
            "发生错误",
            "發生錯誤"),
        [SystemTextId.TX_NETWORK_URGENT_DIALOG_TITLE] = Row("Connection", "通信", "连接", "連線"),
        [SystemTextId.TX_HOME_DATARESCUE_BUTTON_NAME] = Row("Rescue data", "データ救済", "数据救援", "資料救援"),
        [SystemTextId.TX_COMMON_DETAIL] = Row("Details", "詳細", "详细", "詳細"),
        [SystemTextId.TX_COMMON_CLOSE] = Row("Close", "閉じる", "閉じる", "關閉"),
        [SystemTextId.TX_HOME_STAGEMAKER] = Row("Stage workshop", "ステージメーカー", "ステージメーカー", "舞台工坊"),
        [SystemTextId.TX_HOME_STAGEMAKER_PLAY] = Row(
            "Build offline",
            "ステージメーカーで遊ぶ",
            "ステージメーカーで遊ぶ",
            "離線製作舞台"),
        [SystemTextId.TX_HOME_STAGEMAKER_MAINTENANCE] = Row(
            "Some services may be limited during maintenance.",
            "メンテナンスのため、一部のサービスの利用が制限される場合があります。",
            "メンテナンスのため、一部のサービスの利用が制限される場合があります。",
            "目前正在維護，部分服務的使用有可能受到限制。"),
        [SystemTextId.TX_HOME_STAGEMAKER_UPDATE_REQUIRED] = Row(
            "Please update to the newest version for a steadier service.",
            "より安定されたサービスのために最新バージョンへのアップデートが必要です。",
            "より安定されたサービスのために最新バージョンへのアップデートが必要です。",
            "若要享受更穩定的服務，需要更新至最新版本。"),
        [SystemTextId.TX_HOME_STAGEMAKER_UPDATE_NOW] = Row("Update now", "今すぐアップデート", "今すぐアップデート", "馬上更新"),
        [SystemTextId.TX_HOME_STAGEMAKER_NOT_ENOUGH_DATA] = Row(
            "The stage workshop has not been fetched yet.\nOpen it once with a connection: after that you can build without one.",
            "ステージメーカーのデータがまだありません。\n一度オンラインで開くと、以後はオフラインでも遊べます。",
            "自制场地的资料还没有下载。\n请先连线开启一次，之后没有网络也能建造。",
            "舞台工坊的資料還沒有下載。\n請先連線開啟一次，之後沒有網路也能製作舞台。"),
        [SystemTextId.TX_HOME_STAGEMAKER_DIFFERENT_VERSION] = Row(
            "The stage workshop could not start.\nPlease update the game, check your connection and try again.",
            "ステージメーカーが実行できませんでした。\n最新バージョンへのアップデートを行い、通信環境をご確認の上再度お試し下さい。",
            "ステージメーカーが実行できませんでした。\n最新バージョンへのアップデートを行い、通信環境をご確認の上再度お試し下さい。",
            "無法執行舞台工坊。\n請先將程式更新至最新版本，並檢查通訊環境後再行嘗試。"),
        [SystemTextId.TX_HOME_STAGEMAKER_ERROR_REBOOT] = Row(
            "Something went wrong.\nThe game starts again.",
            "エラーが発生したため\nゲームを再起動します。",
            "エラーが発生したため\nゲームを再起動します。",
            "發生錯誤，\n即將重啟遊戲。"),
        [SystemTextId.TX_BATTLE_LOAD_EFFECT01] = Row(
            "These effects are missing or not loaded:{0}{1}",
            "以下のエフェクトが見つからないか、読み込まれていません{0}{1}",
            "找不到以下特效，或尚未读取{0}{1}",
            "由於找不到以下的效果，沒有成功讀取{0}{1}"),
        [SystemTextId.TX_BATTLE_LOAD_EFFECT02] = Row(
            "{0}{1}{1}Loaded effects{1}{2}{1}{1}Cards{1}{3}{1}",
            "{0}{1}{1}読み込まれたエフェクト{1}{2}{1}{1}カード情報{1}{3}{1}",
            "{0}{1}{1}已读取的特效{1}{2}{1}{1}卡片信息{1}{3}{1}",
            "{0}{1}{1}讀取的效果{1}{2}{1}{1}卡片資訊{1}{3}{1}"),
        [SystemTextId.TX_COMMON_CLIPBOARD_COPY] = Row("Copy to clipboard", "クリップボードにコピー", "复制到剪贴板", "複製到剪貼簿"),
        [SystemTextId.TX_NETWORK_BAN_USER] = Row(
            "Your account is suspended",
            "アカウント利用停止のお知らせ",
            "账号停用通知",
            "帳戶停用通知"),
        [SystemTextId.TX_HOME_FORCE_UPDATE] = Row(
            "There is a new version of the game.\nPlease have a look.",
            "新しいアプリバージョンがあります\nご確認ください",
            "发现新的游戏版本。\n请先确认。",
            "發現新的遊戲版本。\n請先確認。"),
        [SystemTextId.TX_HOME_MAINTENANCE] = Row(
            "The service is paused for maintenance.\n{0}\nPlanned time\nFrom: {1}\nUntil: {2}",
            "ただいまメンテナンスのため一時サービスを停止しております\n{0}\nメンテナンス予定時間\n開始:{1}\n終了:{2}",
            "{0}",
            "目前伺服器正在進行維護，故暫時停止服務\n{0}\n維護預定時間\n開始:{1}\n結束:{2}",
            korean: "{0}"),
        [SystemTextId.TX_SNS_APP_NAME] = Row("The Lamp Lands", "灯火の島々", "灯火群岛", "燈火群島"),
    };

    /// <summary>
    /// Makes a new dictionary for one text. The four strings are told apart only by position, so
    /// swapping two still compiles and shows the wrong language. Korean takes the Japanese string
    /// only when the argument is null; an empty one would be kept. For example, Row("Yes", "はい",
    /// "是", "是") gives "はい" for Korean, while TX_HOME_ACCOUNT_LINK_TITLE passes "連携" and so doesn't
    /// get the Japanese "連携する". Rows made here hold a key for all five languages, whereas an entry
    /// written out by hand, such as TX_HOME_RESUME_FAILED, holds only those it lists.
    /// </summary>
    private static Dictionary<SystemLanguage, string> Row(
        string english, string japanese, string simplified, string traditional, string? korean = null) => new()
        {
            [SystemLanguage.English] = english,
            [SystemLanguage.Japanese] = japanese,
            [SystemLanguage.Korean] = korean ?? japanese,
            [SystemLanguage.ChineseSimplified] = simplified,
            [SystemLanguage.ChineseTraditional] = traditional,
        };
}
