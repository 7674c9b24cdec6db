/*
 * Works out the stock of each resource on the client between two answers of the server.
 * SetProduction keeps the figures with the time they came, and OnFixedStep computes from that
 * start whenever the timestamp has moved, so rounding does not add up.
 */
namespace Tavrin;

/// <summary>Production, stores and stock of the five resources. The stock grows while one looks at it.</summary>
public sealed class UICastleProduction : Component
{
    const long Hour = 3600;

    [FromTemplate] UILabel _lblTotalUpkeep = null!;
    [FromTemplate] UILabel[] _lblProduct = null!, _lblCapacity = null!, _lblAmount = null!;

    [FromTemplate] UIProgressBar[] _barStock = null!;

    DOMINION_ECONOMY_INFO? _economy;
    ulong _startTime, shownAt;

    public void SetProduction(DOMINION_ECONOMY_INFO economy)
    {
        (_economy, _startTime, shownAt) = (economy, DataManager.instance!.GetDBTimestamp(), 0);
        _lblTotalUpkeep.Text = Common.ConvertUpkeep(economy.upkeep);
        for (int i = 0; i < economy.products.Length; i++)
        {
            _lblCapacity[i].Text = Common.ConvertCommaNumber(economy.capacity[i]);
        }
        // Draws at once: shownAt was just set to 0, so the new figures do not wait for the next
        // timestamp.
        OnFixedStep();
    }

    protected override void OnFixedStep()
    {
        ulong now = DataManager.instance!.GetDBTimestamp();
        if (_economy is not { } e || now == shownAt) return;
        shownAt = now;
        // A clock behind the start counts as no time passed; the unsigned difference would wrap
        // round to a huge number.
        long passed = now > _startTime ? (long)(now - _startTime) : 0;
        for (int i = 0; i < e.amount.Length; i++)
        {
            // Stock already above capacity is its own ceiling and is not cut down. Upkeep eats
            // only food.
            long had = (long)e.amount[i], room = Math.Max((long)e.capacity[i], had), eaten = i == Resource.Food ? (long)e.upkeep : 0;
            // Multiplies before dividing to keep the fractions: 1000 food, 600 made and 240 eaten
            // an hour give 1000 + 1800 * 360 / 3600 = 1180 after half an hour.
            ulong stock = (ulong)Math.Clamp(had + passed * ((long)e.products[i] - eaten) / Hour, 0, room);
            _lblAmount[i].Text = Common.ConvertCommaNumber(stock);
            // A full store takes in nothing more; one that is eaten empty has room again.
            bool full = stock >= e.capacity[i] && (long)e.products[i] > eaten;
            _lblProduct[i].Text = full
                ? Common.OnParchment(Common.COLOR_RED + Game.Text("store_full") + Common.COLOR_END)
                : Common.ConvertUpkeep(e.products[i]);
            _barStock[i].Value = e.capacity[i] > 0 ? (float)((double)stock / e.capacity[i]) : 1;
        }
    }
}
