await Bench.PlayerLoad.Run();
