@echo off
rem Opens the game with a server of its own.
set PLAY_FROM=%CD%
cd /d "%~dp0"
where dotnet >nul 2>nul || (echo The .NET 10 SDK is needed: https://dotnet.microsoft.com/download & exit /b 1)
if not exist artifacts\content\stamp echo Tavrin is being made; the first time that takes a minute or two.
dotnet run --project tools/bake -c Release -v q || exit /b 1
dotnet build client -c Release -v q || exit /b 1
dotnet build server -c Release -v q || exit /b 1
dotnet artifacts\bin\Client\release\Client.dll --server artifacts\bin\Server\release\Server.dll %*
