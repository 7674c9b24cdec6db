using Rules;

namespace Bake.Tables;

/// <summary>The guilds of the neighbouring castles, one for each language, and what their lords write on a board.</summary>
internal static class NeighbourGuilds
{
    private static readonly string[] s_guilds =
    [
        """
        en Ravensworn RVN 050304
        We keep our fires lit and our gates open. Help a neighbour, and a neighbour helps you.
        Welcome, {0}! The soup is on the left, the siege engines are on the right.
        Who left the east gate open? There are geese in my throne room.
        My wall is finished at last. Please admire it from the outside.
        Thank you for all the help today. The masons send their regards, and their bill.
        Has anybody seen my second catapult? It was here yesterday.
        The harvest was good. I have sent a barrel round; it may arrive lighter than it left.
        Lamps out early tonight. We build again at dawn.
        """,
        """
        de Wolfsrudel WLF 080101
        Wir bauen gründlich, helfen gern und essen pünktlich. Neue Nachbarn sind willkommen.
        Willkommen, {0}! Die Suppe steht links, das Belagerungsgerät rechts.
        Wer hat das Osttor offen gelassen? In meinem Thronsaal sind Gänse.
        Meine Mauer ist endlich fertig. Bitte nur von außen bewundern.
        Danke für die Hilfe heute. Die Maurer grüßen, ihre Rechnung auch.
        Hat jemand mein zweites Katapult gesehen? Gestern stand es noch hier.
        Die Ernte war gut. Ein Fass ist unterwegs; es kommt vielleicht leichter an.
        Heute früh das Licht aus. Bei Sonnenaufgang wird weitergebaut.
        """,
        """
        es Halcones HAL 120603
        Fuego encendido y puertas abiertas. Ayuda a un vecino y un vecino te ayudará.
        ¡Bienvenido, {0}! La sopa está a la izquierda; las catapultas, a la derecha.
        ¿Quién dejó abierta la puerta este? Hay gansos en mi salón del trono.
        Por fin terminé mi muralla. Admírenla desde fuera, por favor.
        Gracias por la ayuda de hoy. Los albañiles mandan saludos y la cuenta.
        ¿Alguien ha visto mi segunda catapulta? Ayer estaba aquí.
        Buena cosecha. Les envío un barril; quizá llegue más ligero de lo que salió.
        Hoy apagamos pronto las luces. Al alba seguimos construyendo.
        """,
        """
        fr Corbeaux CRB 030902
        Nos feux brûlent et nos portes sont ouvertes. Aidez un voisin, un voisin vous aidera.
        Bienvenue, {0} ! La soupe est à gauche, les machines de siège à droite.
        Qui a laissé la porte est ouverte ? Il y a des oies dans ma salle du trône.
        Ma muraille est enfin finie. À admirer de l'extérieur, s'il vous plaît.
        Merci pour l'aide d'aujourd'hui. Les maçons vous saluent, leur facture aussi.
        Quelqu'un a-t-il vu ma deuxième catapulte ? Elle était là hier.
        Belle récolte. Un tonneau est en route ; il arrivera peut-être plus léger.
        On éteint tôt ce soir. Le chantier reprend à l'aube.
        """,
        """
        ja 暁の騎士団 AKT 171206
        かがり火を絶やさず、門を開けています。隣を助ければ、隣が助けてくれます。
        ようこそ、{0}さん！スープは左、攻城兵器は右です。
        東門を開けっぱなしにしたのはだれですか？玉座の間にガチョウがいます。
        城壁がついに完成しました。外側から眺めてください。
        今日の手伝い、ありがとう。石工たちからよろしくと、請求書が届いています。
        二台目の投石機を見ませんでしたか？昨日はここにあったのですが。
        豊作でした。樽をひとつ送ります。着くころには軽くなっているかもしれません。
        今夜は早めに消灯。夜明けにまた建てましょう。
        """,
        """
        ko 푸른늑대 BWF 100801
        불은 늘 켜 두고 문은 열어 둡니다. 이웃을 도우면 이웃이 돕습니다.
        {0}님, 환영합니다! 수프는 왼쪽, 공성 무기는 오른쪽에 있습니다.
        동문을 열어 둔 사람이 누구죠? 제 알현실에 거위가 있습니다.
        드디어 성벽을 다 쌓았습니다. 감상은 바깥에서 부탁드립니다.
        오늘 도와주셔서 고맙습니다. 석공들이 안부와 청구서를 보냅니다.
        제 두 번째 투석기 보신 분? 어제까지 여기 있었는데요.
        풍년입니다. 술통 하나 보냅니다. 도착할 때는 조금 가벼울지도 모릅니다.
        오늘은 일찍 불을 끕시다. 새벽에 다시 짓습니다.
        """,
        """
        ru Медведи MDV 140505
        Костры горят, ворота открыты. Помоги соседу, и сосед поможет тебе.
        Добро пожаловать, {0}! Суп слева, осадные машины справа.
        Кто оставил открытыми восточные ворота? У меня в тронном зале гуси.
        Моя стена наконец готова. Любоваться просьба снаружи.
        Спасибо за помощь сегодня. Каменщики шлют привет и счёт.
        Никто не видел мою вторую катапульту? Вчера стояла здесь.
        Урожай хороший. Отправил вам бочку; может прийти легче, чем вышла.
        Сегодня гасим огни пораньше. На рассвете строим дальше.
        """,
        """
        sc 银龙骑士团 YLQ 191304
        篝火不灭，大门常开。你帮邻居，邻居帮你。
        欢迎你，{0}！汤在左边，攻城器在右边。
        谁忘了关东门？我的王座厅里全是鹅。
        我的城墙终于完工了，请在外面欣赏。
        谢谢大家今天的帮忙。石匠们送来了问候，还有账单。
        有人见过我的第二架投石机吗？昨天还在这里。
        收成不错，给大家送去一桶酒，路上可能会变轻一点。
        今晚早点熄灯，天亮接着盖房子。
        """,
        """
        tc 長城守望者 CSW 211005
        營火不滅，大門常開。你幫鄰居，鄰居幫你。
        歡迎你，{0}！湯在左邊，攻城器在右邊。
        誰忘了關東門？我的王座廳裡全是鵝。
        我的城牆終於完工了，請在外面欣賞。
        謝謝大家今天的幫忙。石匠們送來了問候，還有帳單。
        有人見過我的第二架投石機嗎？昨天還在這裡。
        收成不錯，給大家送去一桶酒，路上可能會變輕一點。
        今晚早點熄燈，天亮接著蓋房子。
        """,
    ];

    /// <summary>By language: who they are, what they tell of themselves, how they greet, and what else they write.</summary>
    public static TableWriter Table()
    {
        var table = new TableWriter(ServerTables.NeighbourGuild);
        foreach (string guild in s_guilds)
        {
            string[] lines = guild.Split('\n', StringSplitOptions.RemoveEmptyEntries), head = lines[0].Split(' ');
            var row = table.Add().Set("code", head[0]).Set("name", head[1]).Set("tag", head[2]).Set("emblem", head[3])
                .Set("desc", lines[1]).Set("welcome", lines[2]);
            for (int i = 3; i < lines.Length; i++) row.Set($"post_{i - 2}", lines[i]);
        }
        return table;
    }
}
