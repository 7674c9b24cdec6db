@echo off
rem pack [DIR] [--for win-x64]: a folder with the whole game, for machines without .NET. It runs from any place.
set PACK_FROM=%CD%
cd /d "%~dp0"
where dotnet >nul 2>nul || (echo The .NET 10 SDK is needed: https://dotnet.microsoft.com/download & exit /b 1)
dotnet run --project tools/pack -c Release -v q -- %*
